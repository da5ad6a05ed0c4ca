import { getCurrentScope, onScopeDispose } from 'vue'
import { today } from '@/phone/today'
import { api, cm, failed, post, quietly, type Endpoint, type Reply } from '@/request'
import { dateFormat } from '@/utils/dates'
import { inTurn } from '@/utils/inTurn'
import { changed } from './changes'
import { draft, draftPlaces } from './drafts'
import { notArrived, toSend, type CachedAnswer } from './keptAnswers'
import { forgetDoubts } from './doubts'
import { oneMore, sendOnce } from './sendOnce'
import { session, whoIsHere, type LoginUser } from './session'
import { userRecord } from './userRecord'

/** A day's answers that were to be handed in, and may not have arrived. */
interface UnsentSet {
  /** The draft that holds the answers. */
  work: string
  day: string
  /** The exam subject that the questions are about. Earlier versions of the app didn't keep it. */
  subject?: LoginUser['basic_type']
  to: Endpoint
}

const monthAgo = () => dateFormat(new Date(Date.now() - 30 * 86_400_000), 'yyyy-MM-dd')
const isRefusal = (reply: Reply<unknown>) => failed(reply) && reply?.code === 0 && Boolean(reply.msg)
const answersOf = (work: string) => draft<readonly CachedAnswer[]>(work, undefined, [])

/** Finds the newest set that has arrived. The service tells only today's. */
const newestOf = (day: string) =>
  oneMore(
    () => cm<{ day: string; id: number }>(api.everyBasic, {}, quietly),
    newest => newest.day === day && newest.id,
  )

/** The unsent sets of whoever is signed in when this is called. */
function unsentSets() {
  const record = userRecord<UnsentSet[]>('unsentSets', session.user?.id, () => [], {
    join: (own, guests) => own.push(...guests),
  })
  const remove = ({ work }: UnsentSet) =>
    record.change(sets => sets.splice(0, sets.length, ...sets.filter(set => set.work !== work)))
  return {
    all: () => record.value,
    remove,
    add(set: UnsentSet): void {
      remove(set)
      record.change(sets => sets.push(set))
    },
  }
}

/** The missed days that the person pays for: their questions can be opened until they are handed in. */
export const madeUpDays = () =>
  userRecord<Record<string, true | 'paid'>>('madeUpDays', session.user?.id, () => ({}), {
    join: Object.assign,
  })

/** The sets whose pages are still open. */
const opened = new Set<UnsentSet>()
const isOpen = (work: string) => [...opened].some(set => set.work === work)

/** Handing in and `sendPastSets` wait for each other: otherwise a set on its way could be sent a second time. */
const turn = 'daily sets'

/** Each exam subject has its own questions. Earlier versions of the app kept one set a day: that one goes on as it is. */
function workOf(name: string, day: string): string {
  const ofTheDay = `${name} ${day}`
  return answersOf(ofTheDay).value.length ? ofTheDay : `${ofTheDay} of ${session.user?.basic_type}`
}

/**
 * The answers to a day's questions. The phone keeps them until they are handed in at the endpoint `to`. Without a `day`
 * it is today's set.
 */
export function daySet(name: string, day: string | null | undefined, to: Endpoint) {
  day ??= today.value
  const set: UnsentSet = { work: workOf(name, day), day, subject: session.user?.basic_type, to }
  opened.add(set)
  if (getCurrentScope()) onScopeDispose(() => opened.delete(set))
  const answers = answersOf(set.work)
  const time = draft(`${set.work} time`)
  // Taken now, as the person may be signed out before the answers have arrived.
  const unsent = unsentSets()
  const madeUp = madeUpDays()
  const attempts = `day ${set.day}`

  /** Deletes the answers that have arrived, or all of them when the person begins again. */
  function forget(arrived = answers.value): void {
    answers.value = notArrived(answers.value, arrived)
    time.value = ''
    unsent.remove(set)
    madeUp.change(days => delete days[set.day])
    // Whoever gives the same answers again hands in another set.
    forgetDoubts(attempts)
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
     * Has `send` hand the answers in. They arrive once, even if a reply gets lost. What hasn't arrived stays on the phone,
     * and `sendPastSets` tries again on a later day.
     */
    async handIn<Answer>(send: () => Promise<Reply<Answer>>): Promise<Reply<Answer>> {
      const isStillHere = whoIsHere()
      let sent = answers.value
      // The answers are part of the name: whoever has changed one after a lost reply hands in another set. So is the person:
      // a guest's doubts go to the account they sign in to, which may have a newer set of its own.
      const attempt = `${attempts} of ${session.user?.id} ${JSON.stringify(sent)}`
      // The phone may end the app before the reply is there.
      unsent.add(set)
      const sendNow = () => {
        sent = answers.value // it takes a while until its turn comes
        return send()
      }
      const reply = await inTurn(turn, async () =>
        isStillHere() ? sendOnce(attempt, newestOf(set.day), sendNow) : undefined,
      )
      if (failed(reply)) return reply
      forget(sent)
      // The service answers with the id of the result, and so does the look.
      return typeof reply === 'number' ? ({ id: reply } as Answer) : (reply as Answer)
    },
  }
}

/**
 * Deletes what was only begun a month ago, as its page can't be opened any more. Newer ones stay: where the phone's clock is
 * ahead, be it by a time zone or because somebody has set it wrong, one of them is today's. A page that is still open keeps
 * its answers, too.
 */
function forgetPastSets(unsent: readonly UnsentSet[]): void {
  const isNeeded = (work: string) => isOpen(work) || unsent.some(set => set.work === work)
  const madeUp = madeUpDays().value
  for (const place of draftPlaces()) {
    const [work, day] = /^daily \w+ ([\d-]{10})(?: of \w+)?/.exec(place) ?? []
    if (day && day < monthAgo() && !madeUp[day] && !isNeeded(work!)) answersOf(place).value = []
  }
}

/**
 * Hands in the unsent sets of earlier days, as their pages can't be opened any more. Today's set, and one whose page is
 * still open, are left to the person. A refused set stays for the next time, however old it is: the service may only be
 * busy. One of another subject waits until that is chosen again, as the service judges answers by the questions of the
 * chosen one.
 */
export const sendPastSets = () =>
  inTurn(turn, async () => {
    const { id: userId, basic_type } = session.user ?? {}
    const unsent = unsentSets()
    const madeUp = madeUpDays()
    forgetPastSets(unsent.all())
    const isDue = ({ work, day, subject = basic_type }: UnsentSet) =>
      day < today.value && !isOpen(work) && String(subject) === String(basic_type)
    for (const set of unsent.all().filter(isDue)) {
      const { work, day, to } = set
      const answers = answersOf(work)
      const sent = answers.value
      // They may all have been taken back since.
      const reply = sent.length ? await post(to, { day, exams: toSend(sent) }, quietly) : null
      // What has arrived is done, whoever is signed in by now.
      if (!failed(reply)) {
        answers.value = notArrived(answers.value, sent)
        unsent.remove(set)
        madeUp.change(days => delete days[day])
        changed('chapters')
      }
      if (session.user?.id !== userId || (failed(reply) && !isRefusal(reply))) return
    }
  })
