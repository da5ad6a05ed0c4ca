import { customRef, watch, type Ref } from 'vue'
import type { StoredRecord } from '@/phone/storage'
import { renewAnswers, withAnswers, type CachedAnswer } from './keptAnswers'
import { session, type LoginUser } from './session'
import { userRecord } from './userRecord'

/** A text, or a list of whatever can be stored. */
type Content = string | readonly unknown[]

type Drafts = Record<string, Content>

const areAnswers = (content?: Content): content is CachedAnswer[] =>
  Array.isArray(content) && content.every(one => typeof one === 'object' && one !== null && 'exam_id' in one)

/** Adds what the same person has written and answered under another name since: the newer one counts. */
function join(drafts: Drafts, newer: Drafts): void {
  for (const [place, content] of Object.entries(newer)) {
    const before = drafts[place]
    drafts[place] = areAnswers(before) && areAnswers(content) ? withAnswers(before, content) : content
  }
}

function renew(drafts: Drafts): void {
  for (const content of Object.values(drafts)) if (areAnswers(content)) renewAnswers(content)
}

const openRecord = (userId?: LoginUser['id']) =>
  userRecord<Drafts>('drafts', userId, () => ({}), { renew, join })
/** What is written while nobody is signed in lives as long as the app. */
const ofNobody = openRecord()
const recordOf = (userId?: LoginUser['id']) => (userId === undefined ? ofNobody : openRecord(userId))

/** Whoever has to sign in to send what they have just written finds it there again. */
function handOver(userId?: LoginUser['id']): void {
  const written = Object.keys(ofNobody.value)
  if (userId === undefined || !written.length) return
  recordOf(userId).change(drafts => join(drafts, ofNobody.value))
  ofNobody.change(drafts => written.forEach(place => delete drafts[place]))
}
watch(() => session.user?.id, handOver, { flush: 'sync' })

/** One shared draft for each place, so that all who use it see its changes. */
const drafts = new Map<string, Ref<Content>>()

/**
 * What a person writes at one place. The phone keeps it until it is emptied, which should happen only when it has been
 * sent: so it survives a closed page, a lost network and an empty battery. `nothing` is the value of an empty draft.
 */
export function draft<T extends Content = string>(
  place: string,
  userId = session.user?.id,
  nothing = '' as Content as T,
): Ref<T> {
  const key = `${userId} ${place}`
  const record = recordOf(userId) // each time, as a guest's drafts may have come along since
  const known = drafts.get(key) ?? openDraft(place, record, nothing)
  drafts.set(key, known)
  return known as Ref<T>
}

/** The places of all drafts that aren't empty. */
export const draftPlaces = (userId = session.user?.id): string[] => Object.keys(recordOf(userId).value)

function openDraft(place: string, record: StoredRecord<Drafts>, nothing: Content): Ref<Content> {
  return customRef((track, trigger) => ({
    get() {
      track()
      return record.value[place] ?? nothing
    },
    set(content) {
      record.change(contents => {
        if (content.length) contents[place] = content
        else delete contents[place]
      })
      trigger()
    },
  }))
}
