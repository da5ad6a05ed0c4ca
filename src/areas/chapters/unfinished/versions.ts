import type { CachedAnswer, Id } from '@/areas/question'

/**
 * What the service keeps of work that was left unfinished: the answers by the numbers of their questions. Words name
 * what belongs to the whole, such as `exam_time`.
 */
export type ProgressCopy = Record<string, string | number>

/** The service's copy, as this phone heard of it last. */
interface Copy {
  answers: Readonly<Record<string, string>>
  /** What an exam had taken by then. */
  seconds: number
}

export const noCopy: Copy = { answers: {}, seconds: 0 }

/** Unfinished work as this phone keeps it. */
export interface Kept {
  lists: CachedAnswer[]
  /** What an exam has taken so far. */
  seconds?: number
  /**
   * What differs from it is new here; what only it has was handed in here. Older versions of the app said nothing of it,
   * or only that all of it was handed in.
   */
  copy?: Copy | 'handedIn'
  /** The newest exam that had been handed in when the copy was written last. */
  newest?: Id
  /** The questions that were answered while nobody could tell what the copy says: what it had by then is older. */
  unseen?: string[]
}

/** The answers in a copy, by ascending number of their question. */
export const answersIn = (copy: ProgressCopy): CachedAnswer[] =>
  Object.entries(copy)
    .filter(([id, answer]) => /^\d+$/.test(id) && answer !== null)
    .sort(([one], [other]) => Number(one) - Number(other))
    .map(([exam_id, answer]) => ({ answer: String(answer), exam_id }))

export const copyOf = (answers: readonly CachedAnswer[], seconds = 0): Copy => ({
  answers: Object.fromEntries(answers.map(({ exam_id, answer }) => [exam_id, answer])),
  seconds,
})

const toldOf = ({ copy }: Kept): Copy => (copy && copy !== 'handedIn' ? copy : noCopy)

/** What nobody has heard of but this phone. */
export function newAnswers(kept: Kept): CachedAnswer[] {
  const { answers } = toldOf(kept)
  return kept.lists.filter(({ exam_id, answer }) => answers[exam_id] !== answer)
}

/** Whether the copy lacks something: an answer, or the time since. Without any answer an exam begins anew. */
export function isBehind(kept: Kept): boolean {
  const { lists, seconds = 0 } = kept
  return newAnswers(kept).length > 0 || (lists.length > 0 && seconds > toldOf(kept).seconds)
}

/** Whether the copy still has what was handed in here. */
export function isOutdated({ lists, copy = noCopy }: Kept): boolean {
  if (copy === 'handedIn') return true
  const here = new Set(lists.map(({ exam_id }) => String(exam_id)))
  return Object.keys(copy.answers).some(id => !here.has(id))
}

/** An entry of an older version doesn't tell what is newer: the side with more answers counts, and nothing is lost. */
function assumedCopy({ lists }: Kept, { answers }: Copy): Copy {
  const shared = lists.filter(({ exam_id }) => exam_id in answers)
  const isAhead = lists.length > Object.keys(answers).length
  return copyOf(isAhead ? shared.map(one => ({ ...one, answer: answers[one.exam_id]! })) : shared)
}

/**
 * What an empty copy had before, and stands here unchanged: it was handed in on another phone, or the service has
 * forgotten it.
 */
export function missing(kept: Kept, now: Copy): CachedAnswer[] {
  if (Object.keys(now.answers).length) return []
  const { answers } = toldOf(kept)
  return kept.lists.filter(({ exam_id, answer }) => answers[exam_id] === answer)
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
 * Brings what is kept here together with the copy as it is now. New answers of this phone stay, unless the person has
 * changed them on another phone since. What the copy had and no longer has was handed in there, and goes; `keepsAll`
 * keeps it, for who sees it and hands it in just now, and where the service has only forgotten it.
 */
export function join(kept: Kept, now: Copy, { keepsAll = false } = {}): Required<Omit<Kept, 'newest'>> {
  const { lists, seconds = 0, copy } = kept
  const unseen = new Set(kept.unseen)
  const before = copy === 'handedIn' ? now : (copy ?? assumedCopy(kept, now))
  const here = new Set(lists.map(({ exam_id }) => String(exam_id)))
  const wasHandedIn = (id: string) => !here.has(id) && before.answers[id] === now.answers[id]
  const joined = new Map<string, CachedAnswer>()
  for (const answer of answersIn(now.answers))
    if (!wasHandedIn(String(answer.exam_id))) joined.set(String(answer.exam_id), answer)
  for (const answer of lists) {
    const id = String(answer.exam_id)
    const isNew = before.answers[id] !== answer.answer
    const isThere = id in now.answers
    const isOlder = isThere && !unseen.has(id) && before.answers[id] !== now.answers[id]
    if (isNew ? !isOlder : keepsAll && !isThere) joined.set(id, answer)
  }
  return {
    lists: [...joined.values()],
    seconds: keepsAll ? Math.max(seconds, now.seconds) : joinSeconds(seconds, before.seconds, now.seconds),
    copy: now,
    unseen: [],
  }
}
