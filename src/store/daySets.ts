import { failed, post, type Endpoint } from '@/request'
import { dateFormat } from '@/utils/dates'
import { inTurn } from '@/utils/inTurn'
import { changed } from './changes'
import { draft } from './drafts'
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
  return {
    work: set.work,
    answers,
    /** They have arrived, or are given anew. */
    forget(): void {
      answers.value = []
      withdraw(set)
    },
    /** They should have arrived, and nobody has said so. */
    keepForLater(): void {
      withdraw(set)
      unsent().change(sets => sets.push(set))
    },
  }
}

/** Hands in what is left of earlier days, as nobody gets to their pages any more. Today's set is the person's to send. */
export const sendPastSets = () =>
  inTurn('past sets', async () => {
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
