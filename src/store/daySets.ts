import { failed, post, type Endpoint } from '@/request'
import { dateFormat } from '@/utils/dates'
import { inTurn } from '@/utils/inTurn'
import { changed } from './changes'
import { draft, draftPlaces } from './drafts'
import type { CachedAnswer } from './keptAnswers'
import { session } from './session'
import { userRecord } from './userRecord'

/** A day's questions that were to be handed in and have not arrived. */
interface UnsentSet {
  /** The draft that holds the answers. */
  work: string
  day: string
  to: Endpoint
}

const today = () => dateFormat(new Date(), 'yyyy-MM-dd')
const answersOf = (work: string) => draft<readonly CachedAnswer[]>(work, undefined, [])

const unsent = () => userRecord<UnsentSet[]>('unsentSets', session.user?.id, () => [])
const withdraw = ({ work }: UnsentSet) =>
  unsent().change(sets => sets.splice(0, sets.length, ...sets.filter(set => set.work !== work)))

/**
 * The answers to a day's questions, which wait on the phone until they have arrived `to` the service. Without a `day`
 * they are today's.
 */
export function daySet(name: string, day: string | null | undefined, to: Endpoint) {
  const set: UnsentSet = { work: `${name} ${day ?? today()}`, day: day ?? today(), to }
  const answers = answersOf(set.work)
  const time = draft(`${set.work} time`)
  return {
    work: set.work,
    answers,
    /** What the answers have taken so far. */
    get seconds(): number {
      return Number(time.value)
    },
    set seconds(passed) {
      time.value = answers.value.length ? String(passed) : ''
    },
    /** They have arrived, or are given anew. */
    forget(): void {
      answers.value = []
      time.value = ''
      withdraw(set)
    },
    /** They should have arrived, and nobody has said so. */
    keepForLater(): void {
      withdraw(set)
      unsent().change(sets => sets.push(set))
    },
  }
}

/** What was begun on earlier days and never handed in: nobody gets to its pages any more. */
function forgetPastSets(): void {
  const due = unsent().value.map(({ work }) => work)
  for (const place of draftPlaces()) {
    const day = /^daily \w+ ([\d-]{10})/.exec(place)?.[1]
    if (day && day < today() && !due.includes(place)) answersOf(place).value = []
  }
}

/** Hands in what is left of earlier days, as nobody gets to their pages any more. Today's set is the person's to send. */
export const sendPastSets = () =>
  inTurn('past sets', async () => {
    forgetPastSets()
    const userId = session.user?.id
    for (const set of unsent().value.filter(({ day }) => day < today())) {
      const { work, day, to } = set
      const exams = answersOf(work).value.map(({ exam_id: id, answer }) => ({ id, answer }))
      const reply = await post(to, { day, exams }, { showToast: false })
      // What the service refuses in its own words, it will refuse again.
      const isRefused = failed(reply) && Number(reply?.code) === 0 && Boolean(reply?.msg)
      if (session.user?.id !== userId || (failed(reply) && !isRefused)) return
      answersOf(work).value = []
      withdraw(set)
      if (!isRefused) changed('chapters')
    }
  })
