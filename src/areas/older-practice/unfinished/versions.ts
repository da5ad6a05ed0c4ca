import type { AnswersById, CachedAnswer } from '@/areas/question'
import { idOf } from '@/utils/idOf'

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
export interface LastHandIn {
  /** What changes with a hand-in, such as the id of the last exam and the answers to each question. */
  sign: AnswersById
  answers: AnswersById
}

/** The service's copy at one moment. */
export interface Copy {
  answers: AnswersById
  /** The time that an exam had taken. */
  seconds: number
  /** The sign of what had been handed in. Missing if the service doesn't tell it, and in older versions of the app. */
  sign?: AnswersById
}

export const noCopy: Copy = { answers: {}, seconds: 0 }

/** Unfinished work as this phone keeps it. */
export interface Kept {
  lists: CachedAnswer[]
  /** What an exam has taken so far. */
  seconds?: number
  /** The copy as this phone saw it last. Older versions of the app kept none. */
  copy?: Copy
  /** Questions that were answered here before the copy could be read: these answers are newer than the copy's. */
  unseen?: string[]
}

/** The answers in a copy, by ascending number of their question. */
export const answersIn = (copy: ProgressCopy): CachedAnswer[] =>
  Object.entries(copy)
    .filter(([id, answer]) => /^\d+$/.test(id) && answer !== null)
    .sort(([one], [other]) => Number(one) - Number(other))
    .map(([exam_id, answer]) => ({ answer: String(answer), exam_id: idOf(exam_id) }))

export const copyOf = (answers: readonly CachedAnswer[], seconds = 0, sign?: AnswersById): Copy => ({
  answers: Object.fromEntries(answers.map(({ exam_id, answer }) => [exam_id, answer])),
  seconds,
  sign,
})

/** The answers that the copy doesn't have yet. */
export function newAnswers(kept: Kept): CachedAnswer[] {
  const { answers } = kept.copy ?? noCopy
  return kept.lists.filter(({ exam_id, answer }) => answers[exam_id] !== answer)
}

/** Whether the copy lacks an answer, or time that has passed since. An exam without any answer hasn't begun. */
export function isToWrite(kept: Kept): boolean {
  const { lists, seconds = 0, copy = noCopy } = kept
  return newAnswers(kept).length > 0 || (lists.length > 0 && seconds > copy.seconds)
}

/** Whether the copy still has answers that were handed in or taken back on this phone. */
export function isToRemove({ lists, copy = noCopy }: Kept): boolean {
  const here = new Set(lists.map(({ exam_id }) => String(exam_id)))
  return Object.keys(copy.answers).some(id => !here.has(id))
}

/**
 * The copy as this phone saw it last. Older versions of the app didn't keep it: then no answer is lost, and of two to one
 * question the one counts that is on the side with more answers.
 */
function copyBefore({ lists, copy }: Kept, now: Copy): Copy {
  if (copy) return copy
  const shared = lists.filter(({ exam_id }) => exam_id in now.answers)
  const isAhead = lists.length > Object.keys(now.answers).length
  return copyOf(isAhead ? shared.map(one => ({ ...one, answer: now.answers[one.exam_id]! })) : shared)
}

/**
 * The time of an exam only grows: less than `before` means that another exam has begun since. If that was on another phone,
 * the times of both sides are added up; if it was here, the copy has the time of the exam before. Otherwise both have
 * counted the same time, and the longer one counts.
 */
function joinSeconds(here: number, before: number, there: number): number {
  if (there < before) return there + (here < before ? here : here - before)
  return here < before ? here : Math.max(here, there)
}

/** Whether work was handed in on another phone between these two copies. Questions may have come or gone meanwhile. */
const isHandedInBetween = ({ sign: before = {} }: Copy, { sign: now = {} }: Copy) =>
  Object.keys(before).some(what => what in now && now[what] !== before[what])

/** Whether it is still the copy that this phone has seen. One that has less was begun anew, as copies only ever grow. */
function isSameCopy(before: Copy, now: Copy): boolean {
  const seen = Object.keys(before.answers)
  return seen.length > 0 && seen.every(id => id in now.answers) && now.seconds >= before.seconds
}

const byQuestion = (answers: readonly CachedAnswer[]) =>
  new Map(answers.map(answer => [String(answer.exam_id), answer]))

interface Joining {
  /** The answers that were handed in last, on whatever phone. */
  handedIn?: AnswersById
  /** The person hands in: everything they see is to be sent, and so everything stays. */
  isHandingIn?: boolean
}

/**
 * Joins the work on this phone with the copy as it is now. Where both have an answer, the copy's counts, unless the copy
 * is still as this phone last saw it.
 *
 * What is gone from the copy goes here, too, if another phone has handed it in. Otherwise the service has lost it, and it
 * stays.
 */
export function join(kept: Kept, now: Copy, { handedIn = {}, isHandingIn }: Joining = {}): Required<Kept> {
  const before = copyBefore(kept, now)
  const isHandedIn = !isHandingIn && isHandedInBetween(before, now)
  const isSame = isSameCopy(before, now)
  /** The deletion of a copy can get lost: then it only repeats what was handed in. */
  const isLeftOver =
    isHandedIn && isSame && Object.entries(now.answers).every(([id, answer]) => handedIn[id] === answer)
  const { answers, seconds } = isLeftOver ? noCopy : now
  const here = byQuestion(kept.lists)
  const there = byQuestion(answersIn(answers))
  const unseen = new Set(kept.unseen)

  function newest(id: string): CachedAnswer | undefined {
    const [mine, theirs, seen] = [here.get(id), there.get(id), before.answers[id]]
    if (mine && theirs) return unseen.has(id) || theirs.answer === seen ? mine : theirs
    // Only in the copy: this phone has handed it in or taken it back, unless another one has answered again.
    if (theirs) return theirs.answer === seen && isSame ? undefined : theirs
    // Only here: another phone has handed it in, unless it was answered here since.
    return isHandedIn && !unseen.has(id) && mine?.answer === seen ? undefined : mine
  }

  return {
    lists: [...new Set([...there.keys(), ...here.keys()])].flatMap(id => newest(id) ?? []),
    seconds: joinSeconds(
      kept.seconds ?? 0,
      isHandedIn ? before.seconds : Math.min(before.seconds, seconds),
      seconds,
    ),
    copy: now,
    unseen: [],
  }
}
