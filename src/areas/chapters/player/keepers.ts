import type { Id, Keeper } from '@/areas/question'
import { session } from '@/store/session'
import { unsubmitted } from '../examCache'
import { chapterProgress, resumeAt } from '../progress'
import type { CopyKind } from '../requests'

/** A chapter's practice or exam, which can be left and gone on with, also on another phone. */
export function unfinished(kind: CopyKind, chapterId: Id, askedFor?: Id): Keeper {
  const progress = chapterProgress(kind, session.user?.id, chapterId)
  const timed = (seconds: number) => (kind === 'examination' ? seconds : undefined)
  const leave = (_: unknown, seconds: number) => void progress.leave(timed(seconds))
  return {
    async resume(questions) {
      const seconds = await progress.resume()
      const { answers } = progress
      return { answers, seconds: seconds || undefined, at: resumeAt(questions, answers, askedFor) }
    },
    keep: (answer, seconds) => progress.keep(answer, timed(seconds)),
    pause: leave,
    close: leave,
    handOver: progress.handOver,
  }
}

/** The questions similar to another one: what was answered waits on this phone until that one's chapter is handed in. */
export function similarAnswers(fatherID: Id, at: number): Keeper {
  const kept = unsubmitted(session.user?.id, 'similarExams', fatherID)
  return {
    resume: () => ({ answers: kept.answers ?? [], at }),
    keep: kept.keep,
  }
}
