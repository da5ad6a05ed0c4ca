import { api, briefly, cm, failed, post, type Endpoint, type Reply } from '@/request'
import { dateFormat } from '@/utils/dates'
import { inTurn } from '@/utils/inTurn'
import { changed } from './changes'
import { draft, draftPlaces } from './drafts'
import type { CachedAnswer } from './keptAnswers'
import { hasSeen, inDoubt, oneMore, sendOnce } from './sendOnce'
import { session } from './session'
import { userRecord } from './userRecord'

/** A day's answers that could not be handed in. */
interface UnsentSet {
  /** The draft that holds the answers. */
  work: string
  day: string
  to: Endpoint
}

const today = () => dateFormat(new Date(), 'yyyy-MM-dd')
const answersOf = (work: string) => draft<readonly CachedAnswer[]>(work, undefined, [])

/** The service tells which set of today is the newest one: so it is known whether a set has arrived. */
const newestOf = (day: string) =>
  oneMore(
    () => cm<{ day: string; id: number }>(api.everyBasic, {}, { ...briefly, showToast: false }),
    newest => newest.day === day && Number(newest.id),
  )

const unsent = () => userRecord<UnsentSet[]>('unsentSets', session.user?.id, () => [])
const withdraw = ({ work }: UnsentSet) =>
  unsent().change(sets => sets.splice(0, sets.length, ...sets.filter(set => set.work !== work)))

/** The sets whose pages may still be open. */
const opened = new Set<string>()

/**
 * The answers to a day's questions. The phone keeps them until they are handed in at the endpoint `to`. Without a `day`
 * it is today's set.
 */
export function daySet(name: string, day: string | null | undefined, to: Endpoint) {
  const set: UnsentSet = { work: `${name} ${day ?? today()}`, day: day ?? today(), to }
  opened.add(set.work)
  const answers = answersOf(set.work)
  const time = draft(`${set.work} time`)
  const attempts = `day ${set.day}`

  /** Deletes the answers: they have arrived, or the person begins again. */
  function forget(): void {
    answers.value = []
    time.value = ''
    withdraw(set)
    // Who gives the same answers once more hands in another set.
    for (const lost of inDoubt(attempts)) hasSeen(`${attempts} ${lost}`, Infinity)
  }

  return {
    work: set.work,
    day: set.day,
    answers,
    /** The time spent on the answers so far. */
    get seconds(): number {
      return Number(time.value)
    },
    set seconds(passed) {
      time.value = answers.value.length ? String(passed) : ''
    },
    forget,

    /**
     * Has `send` hand the answers in, once also when the reply gets lost. What hasn't arrived stays on the phone, and
     * `sendPastSets` will try again on a later day.
     */
    async handIn<Answer>(send: () => Promise<Reply<Answer>>): Promise<Reply<Answer>> {
      // Who has changed an answer since an attempt got lost has more to hand in.
      const attempt = `${attempts} ${JSON.stringify(answers.value)}`
      const reply = await sendOnce(attempt, newestOf(set.day), send)
      if (failed(reply)) {
        withdraw(set)
        unsent().change(sets => sets.push(set))
        return reply
      }
      forget()
      // The service answers with the id of the result, and so does the look.
      return typeof reply === 'number' ? ({ id: reply } as Answer) : (reply as Answer)
    },
  }
}

/**
 * Deletes answers of earlier days that were never handed in: their pages can't be opened any more. Those that may still be
 * open stay: somebody answers across midnight, or makes up for a missed day.
 */
function forgetPastSets(): void {
  const needed = new Set([...opened, ...unsent().value.map(({ work }) => work)])
  for (const place of draftPlaces()) {
    const [work, day] = /^daily \w+ ([\d-]{10})/.exec(place) ?? []
    if (day && day < today() && !needed.has(work!)) answersOf(place).value = []
  }
}

/** Hands in the unsent sets of earlier days, whose pages can't be opened any more. Today's is left to the person. */
export const sendPastSets = () =>
  inTurn('past sets', async () => {
    forgetPastSets()
    const userId = session.user?.id
    for (const set of unsent().value.filter(({ day }) => day < today())) {
      const { work, day, to } = set
      const exams = answersOf(work).value.map(({ exam_id: id, answer }) => ({ id, answer }))
      const reply = await post(to, { day, exams }, { showToast: false })
      // A refusal with a message is final; anything else is tried again later.
      const isRefused = failed(reply) && Number(reply?.code) === 0 && Boolean(reply?.msg)
      if (session.user?.id !== userId || (failed(reply) && !isRefused)) return
      answersOf(work).value = []
      withdraw(set)
      if (!isRefused) changed('chapters')
    }
  })
