import type { CachedAnswer, Id } from '@/areas/question'
import { failed } from '@/request'
import { sameId } from '@/utils/sameId'
import { forgetSimilar, unsubmitted } from './examCache'
import { readCopy, removeCopy, writeCopy, type CopyKind } from './requests'

/** Where to go on among so many questions: at the one that was asked for, else at the one that was answered last. */
export function resumeAt(
  questions: readonly { id: Id }[],
  answers: readonly CachedAnswer[],
  askedFor?: Id,
): number {
  const at = questions.findIndex(({ id }) => sameId(id, askedFor ?? ''))
  if (askedFor !== undefined) return Math.max(at, 0)
  return Math.max(0, Math.min(answers.length, questions.length) - 1)
}

/**
 * A chapter's practice or exam while it is unfinished. Every answer is on the phone at once; whoever leaves also gives
 * the service a copy, so that they can go on with another phone.
 */
export function chapterProgress(kind: CopyKind, userId: Id | undefined, chapterId: Id) {
  const kept = unsubmitted(userId, kind, chapterId)
  let reading: Promise<number | undefined> | undefined
  let isHandingIn = false
  /** How to leave, once it is known what becomes of the work that is being handed in. */
  let waiting: (() => Promise<void>) | undefined

  /** Gives the seconds that the exam had taken by then; `undefined` when there was no copy to be read. */
  async function read(): Promise<number | undefined> {
    const reply = await readCopy(kind, chapterId)
    if (failed(reply)) return undefined
    kept.merge(reply.lists)
    return Number(reply.lists?.exam_time ?? 0)
  }

  async function leave(seconds?: number): Promise<void> {
    if (isHandingIn) {
      waiting = () => leave(seconds)
      return
    }
    // Before its questions are there, nothing can have been answered.
    if (!reading) return
    // The copy may hold more than this phone. Where it could not be read, it is asked for once more, not written over.
    const earlier = (await reading) === undefined ? ((await read()) ?? 0) : 0
    const answers = [...(kept.answers ?? [])]
    if (!answers.length) return
    const exams = answers.map(({ exam_id: id, answer }) => ({ id, answer }))
    const time = seconds === undefined ? undefined : seconds + earlier
    if (!failed(await writeCopy(kind, chapterId, exams, time))) kept.copied(answers)
  }

  return {
    get answers(): readonly CachedAnswer[] {
      return kept.answers ?? []
    },
    keep: kept.keep,

    /** Joins what phone and service know. Gives the seconds that an exam has taken already. */
    resume(): Promise<number | undefined> {
      reading = read()
      return reading
    },

    /** To be called when the page closes. */
    leave,

    /** To be called when the answers are sent; what it gives back, when it is known whether they have arrived. */
    handOver(): (hasArrived: boolean) => void {
      const sent = [...(kept.answers ?? [])]
      isHandingIn = true
      return hasArrived => {
        isHandingIn = false
        const isLeft = Boolean(waiting)
        if (!hasArrived) return void waiting?.()
        reading = undefined
        kept.settle(sent)
        if (kind === 'practice') forgetSimilar(userId)
        // The result page does this otherwise.
        if (isLeft) void removeCopy(kind, chapterId)
      }
    },
  }
}
