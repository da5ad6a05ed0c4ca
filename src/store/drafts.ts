import { customRef, type Ref } from 'vue'
import { session, type LoginUser } from './session'
import { userRecord } from './userRecord'

/** A text, or a list of whatever can be stored. */
type Content = string | readonly unknown[]

const recordOf = (userId?: LoginUser['id']) =>
  userRecord<Record<string, Content>>('drafts', userId, () => ({}))

/** Everybody who asks for the draft of a place gets the same one, so that all see what becomes of it. */
const drafts = new Map<string, Ref<Content>>()

/**
 * What a person writes at one place. It waits on the phone until it is emptied, which is when it has arrived: until
 * then the page may be closed, the network gone, the battery empty. `nothing` is what an empty one gives.
 */
export function draft<T extends Content = string>(
  place: string,
  userId = session.user?.id,
  nothing = '' as Content as T,
): Ref<T> {
  const key = `${userId} ${place}`
  const known = drafts.get(key) ?? openDraft(place, userId, nothing)
  drafts.set(key, known)
  return known as Ref<T>
}

/** Every place where the person has begun something. */
export const draftPlaces = (): string[] => Object.keys(recordOf(session.user?.id).value)

function openDraft(place: string, userId: LoginUser['id'] | undefined, nothing: Content): Ref<Content> {
  const record = recordOf(userId)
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
