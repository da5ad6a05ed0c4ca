import type { AnswersById, CachedAnswer } from '@/areas/question'

/*
 * Somebody can leave a chapter on one phone and go on with it on another: the answers are kept on the phone, and the
 * service has a copy of them. To tell which side is newer, the phone remembers the copy as it saw it last. Where its
 * own answers differ from that, they were given here since; where the copy differs from it, another phone has changed
 * it.
 */

/**
 * A copy as the service sends it: the answers by the ids of their questions, and between them fields about the whole,
 * such as `exam_time`.
 */
export type ProgressCopy = Record<string, string | number>

/** What was handed in last, on whatever phone. */
export interface HandedIn {
  /** Changes with each hand-in. */
  sign: string
  answers: AnswersById
}

/** The service's copy at one moment. */
export interface Copy {
  answers: AnswersById
  /** The time that an exam had taken. */
  seconds: number
  /** The sign of what had been handed in. Missing if the service doesn't tell it. */
  handedIn?: string
}

export const noCopy: Copy = { answers: {}, seconds: 0 }

/** Unfinished work as this phone keeps it. */
export interface Kept {
  lists: CachedAnswer[]
  /** What an exam has taken so far. */
  seconds?: number
  /** The copy as this phone saw it last. Older versions of the app kept none, or only that it had been handed in. */
  copy?: Copy | 'handedIn'
  /** Questions that were answered here before the copy could be read: these answers are newer than the copy's. */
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

/** Whether the copy lacks an answer, or time that has passed since. An exam without any answer hasn't begun. */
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

/**
 * A guess for entries of older versions, which don't say how the copy was. With it no answer is lost, and of two to the
 * same question the one on the side with more answers counts.
 */
function assumedCopy({ lists }: Kept, { answers }: Copy): Copy {
  const shared = lists.filter(({ exam_id }) => exam_id in answers)
  const isAhead = lists.length > Object.keys(answers).length
  return copyOf(isAhead ? shared.map(one => ({ ...one, answer: answers[one.exam_id]! })) : shared)
}

/**
 * The time of an exam only grows. If there is less than before, the exam was handed in and another one begun: then both
 * sides have counted time of their own, which is added up. Otherwise they have counted the same time.
 */
function joinSeconds(here: number, before: number, there: number): number {
  const added = (seconds: number) => (seconds < before ? seconds : seconds - before)
  return here < before || there < before ? added(here) + added(there) : Math.max(here, there)
}

/**
 * Brings the work on this phone together with the copy as it is now. Answers that are gone from the copy were handed in
 * on another phone, and are deleted here, too. But if nothing was handed in there, the service has lost them: then they
 * stay. They also stay while the person hands in (`isHandingIn`), as everything they see is to be sent.
 */
export function join(kept: Kept, now: Copy, { isHandingIn = false } = {}): Required<Kept> {
  const { lists, seconds = 0, copy } = kept
  const before = copy === 'handedIn' ? now : (copy ?? assumedCopy(kept, now))
  const isTold = before.handedIn !== undefined && now.handedIn !== undefined
  const wasHandedIn = isTold && before.handedIn !== now.handedIn && !isHandingIn
  const here = new Map(lists.map(answer => [String(answer.exam_id), answer]))
  const unseen = new Set(kept.unseen)

  /** The answer that counts, if any. */
  function newest(id: string): string | undefined {
    const [mine, seen, there] = [here.get(id)?.answer, before.answers[id], now.answers[id]]
    // No answer here: it was handed in or taken back, and an old copy of it doesn't count. But if the time of the exam has
    // changed there, another phone has worked on it since, and has given the same answer again.
    if (mine === undefined) return there === seen && before.seconds === now.seconds ? undefined : there
    if (unseen.has(id)) return mine
    const isNew = mine !== seen
    if (there === undefined) return isNew || !wasHandedIn ? mine : undefined
    // The person knew the copy when they answered here, so a change there is newer.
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
      wasHandedIn ? before.seconds : Math.min(before.seconds, now.seconds),
      now.seconds,
    ),
    copy: now,
    unseen: [],
  }
}
