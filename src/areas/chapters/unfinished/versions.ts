import type { CachedAnswer } from '@/areas/question'

/*
 * Unfinished work stands on this phone, and as a copy at the service for the person's other phones. The phone also
 * remembers how it saw the copy last. What differs from that was done since: here, or on another phone.
 */

/**
 * What the service keeps of work that was left unfinished: the answers by the numbers of their questions. Words name
 * what belongs to the whole, such as `exam_time`.
 */
export type ProgressCopy = Record<string, string | number>

/** The service's copy at one moment. */
export interface Copy {
  answers: Readonly<Record<string, string>>
  /** What an exam had taken. */
  seconds: number
  /** Stands for all that had been handed in, on any phone. Where it differs, more has been handed in since. */
  handedIn?: string
}

export const noCopy: Copy = { answers: {}, seconds: 0 }

/** Unfinished work as this phone keeps it. */
export interface Kept {
  lists: CachedAnswer[]
  /** What an exam has taken so far. */
  seconds?: number
  /** The copy as this phone saw it last. Older versions of the app kept nothing, or only that all of it was handed in. */
  copy?: Copy | 'handedIn'
  /** Questions that were answered here while nobody knew what the copy says: these answers are newer than its own. */
  unseen?: string[]
}

/** The answers in a copy, by ascending number of their question. */
export const answersIn = (copy: ProgressCopy): CachedAnswer[] =>
  Object.entries(copy)
    .filter(([id, answer]) => /^\d+$/.test(id) && answer !== null)
    .sort(([one], [other]) => Number(one) - Number(other))
    .map(([exam_id, answer]) => ({ answer: String(answer), exam_id }))

export const copyOf = (answers: readonly CachedAnswer[], seconds = 0, handedIn?: string): Copy => ({
  answers: Object.fromEntries(answers.map(({ exam_id, answer }) => [exam_id, answer])),
  seconds,
  handedIn,
})

const lastCopy = ({ copy }: Kept): Copy => (copy && copy !== 'handedIn' ? copy : noCopy)

/** The answers that the copy doesn't have yet. */
export function newAnswers(kept: Kept): CachedAnswer[] {
  const { answers } = lastCopy(kept)
  return kept.lists.filter(({ exam_id, answer }) => answers[exam_id] !== answer)
}

/** Whether the copy lacks an answer, or the time since. The time alone is no beginning of an exam. */
export function isToWrite(kept: Kept): boolean {
  const { lists, seconds = 0 } = kept
  return newAnswers(kept).length > 0 || (lists.length > 0 && seconds > lastCopy(kept).seconds)
}

/** Whether the copy still has answers that were handed in or taken back on this phone. */
export function isToRemove({ lists, copy = noCopy }: Kept): boolean {
  if (copy === 'handedIn') return true
  const here = new Set(lists.map(({ exam_id }) => String(exam_id)))
  return Object.keys(copy.answers).some(id => !here.has(id))
}

/** For entries that don't say how the copy was: the side with more answers counts, and nothing is lost. */
function assumedCopy({ lists }: Kept, { answers }: Copy): Copy {
  const shared = lists.filter(({ exam_id }) => exam_id in answers)
  const isAhead = lists.length > Object.keys(answers).length
  return copyOf(isAhead ? shared.map(one => ({ ...one, answer: answers[one.exam_id]! })) : shared)
}

/**
 * Time only grows. Where there is less than before, somebody has handed in and begun anew: then what each phone has
 * added counts. Else the same time may stand on both sides.
 */
function joinSeconds(here: number, before: number, there: number): number {
  const added = (seconds: number) => (seconds < before ? seconds : seconds - before)
  return here < before || there < before ? added(here) + added(there) : Math.max(here, there)
}

/**
 * Brings the work on this phone together with the copy as it is now. What the copy has lost since this phone saw it was
 * handed in on another phone, and is no longer unfinished. If nothing was handed in, the service has only forgotten it:
 * then it stays, as it does for who is handing in what they see (`isHandingIn`).
 */
export function join(kept: Kept, now: Copy, { isHandingIn = false } = {}): Required<Kept> {
  const { lists, seconds = 0, copy } = kept
  const before = copy === 'handedIn' ? now : (copy ?? assumedCopy(kept, now))
  const isKnown = before.handedIn !== undefined && now.handedIn !== undefined
  const goesWithCopy = isKnown && before.handedIn !== now.handedIn && !isHandingIn
  const here = new Map(lists.map(answer => [String(answer.exam_id), answer]))
  const unseen = new Set(kept.unseen)

  /** The answer that counts, if any. */
  function newest(id: string): string | undefined {
    const [mine, seen, there] = [here.get(id)?.answer, before.answers[id], now.answers[id]]
    // What was handed in or taken back on this phone may still stand in the copy. In an exam that another phone has gone
    // on with, or begun anew, the same answer is a new one.
    if (mine === undefined) return there === seen && before.seconds === now.seconds ? undefined : there
    if (unseen.has(id)) return mine
    const isNew = mine !== seen
    if (there === undefined) return isNew || !goesWithCopy ? mine : undefined
    // This was answered with the copy in view, so what has changed there is newer.
    return isNew && there === seen ? mine : there
  }

  const ids = new Set([...answersIn(now.answers).map(({ exam_id }) => String(exam_id)), ...here.keys()])
  return {
    lists: [...ids].flatMap(id => {
      const answer = newest(id)
      if (answer === undefined) return []
      const mine = here.get(id)
      return [mine?.answer === answer ? mine : { answer, exam_id: id }]
    }),
    seconds: joinSeconds(
      seconds,
      goesWithCopy ? before.seconds : Math.min(before.seconds, now.seconds),
      now.seconds,
    ),
    copy: now,
    unseen: [],
  }
}
