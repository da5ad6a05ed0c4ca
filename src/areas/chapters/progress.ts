import type { CachedAnswer, ExamAnswer, Id } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { sameId } from '@/utils/sameId'
import { forgetSimilar, unsubmitted, type ProgressCopy } from './examCache'
import { readCopy, removeCopy, writeCopy, type CopyKind } from './requests'
import type { CopyReply } from './types'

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

/** Where the service keeps a copy of something that was left unfinished. */
export interface CopyPlace {
  read(): Promise<Reply<CopyReply>>
  /** The seconds that had passed by then. */
  secondsIn(copy: ProgressCopy): number
  write(exams: ExamAnswer[], seconds?: number): Promise<Reply<unknown>>
  remove(): Promise<Reply<unknown>>
}

/**
 * Work that can be left and gone on with. Every answer is on the phone at once; whoever leaves also gives the service a
 * copy, so that they can go on with another phone.
 */
export function unfinishedWork(kept: ReturnType<typeof unsubmitted>, place: CopyPlace) {
  let reading: Promise<number | undefined> | undefined
  /** The page knows how much time had passed before, and goes on counting from there. */
  let isWhole = false
  let isHandingIn = false
  /** How to leave, once it is known what becomes of the work that is being handed in. */
  let waiting: (() => Promise<void>) | undefined

  /** Gives the seconds that had passed by then; `undefined` when there was no copy to be read. */
  async function read(): Promise<number | undefined> {
    if (!(await kept.removeOldCopy(place.remove))) return 0
    const reply = await place.read()
    if (failed(reply)) return undefined
    kept.merge(reply.lists)
    return reply.lists ? place.secondsIn(reply.lists) : 0
  }

  /** An exam without answers is not worth a look at the clock: it begins anew. */
  function keepTime(seconds?: number): void {
    if (seconds !== undefined && isWhole && kept.answers?.length) kept.keepSeconds(seconds)
  }

  async function copy(seconds?: number, hasAll = isWhole): Promise<void> {
    if (isHandingIn) {
      waiting = () => copy(seconds, hasAll)
      return
    }
    // Before its questions are there, nothing can have been answered.
    if (!reading) return
    // The copy may hold more than this phone. Where it could not be read, it is asked for once more, not written over.
    const earlier = (await reading) ?? (await (reading = read())) ?? 0
    const answers = [...(kept.answers ?? [])]
    if (!answers.length || !(await kept.removeOldCopy(place.remove))) return
    const exams = answers.map(({ exam_id: id, answer }) => ({ id, answer }))
    const time = seconds === undefined ? undefined : seconds + (hasAll ? 0 : earlier)
    if (!failed(await place.write(exams, time))) kept.copied(answers, time)
  }

  return {
    get answers(): readonly CachedAnswer[] {
      return kept.answers ?? []
    },

    /** `seconds`: what has passed of work against the clock. */
    keep(answer: CachedAnswer, seconds?: number): void {
      kept.keep(answer)
      keepTime(seconds)
    },

    /** Joins what phone and service know. Gives the seconds that have passed already, as far as anybody knows. */
    async resume(): Promise<number | undefined> {
      reading = read()
      const told = await reading
      const { seconds } = kept
      isWhole = told !== undefined || seconds !== undefined
      return isWhole ? Math.max(told ?? 0, seconds ?? 0) : undefined
    },

    /** To be called when the person leaves the page or the app: an app in the background may never be seen again. */
    leave(seconds?: number): Promise<void> {
      keepTime(seconds)
      return copy(seconds)
    },

    /** To be called when the answers are sent; what it gives back, when it is known whether they have arrived. */
    handOver(): (hasArrived: boolean) => void {
      const sent = [...(kept.answers ?? [])]
      isHandingIn = true
      return hasArrived => {
        isHandingIn = false
        if (!hasArrived) return void waiting?.()
        reading = undefined
        kept.settle(sent)
        kept.outdateCopy()
        void kept.removeOldCopy(place.remove)
      }
    },
  }
}

/** A chapter's practice or exam while it is unfinished. */
export function chapterProgress(kind: CopyKind, userId: Id | undefined, chapterId: Id) {
  const work = unfinishedWork(unsubmitted(userId, kind, chapterId), {
    read: () => readCopy(kind, chapterId),
    secondsIn: ({ exam_time = 0 }) => Number(exam_time),
    write: (exams, seconds) => writeCopy(kind, chapterId, exams, seconds),
    remove: () => removeCopy(kind, chapterId),
  })
  return {
    ...work,
    get answers() {
      return work.answers
    },
    handOver() {
      const tell = work.handOver()
      return (hasArrived: boolean) => {
        tell(hasArrived)
        if (hasArrived && kind === 'practice') forgetSimilar(userId)
      }
    },
  }
}
