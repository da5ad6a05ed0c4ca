import type { CachedAnswer, Keeper } from '@/areas/question'
import { failed } from '@/request'
import { draft } from '@/store/drafts'
import { notArrived, withAnswers } from '@/store/keptAnswers'
import { session } from '@/store/session'
import { chapterCopy, type CopyKind } from '../requests'
import { forgetSimilar, unsubmitted } from '../unfinished/examCache'
import { keeperOf, resumeAt } from '../unfinished/keeperOf'
import { unfinishedWork } from '../unfinished/unfinishedWork'

/** A chapter's practice or exam, which can be left and gone on with, also on another phone. */
export function unfinished(kind: CopyKind, chapterId: number, askedFor?: number): Keeper {
  const userId = session.user?.id
  const work = unfinishedWork(userId, kind, chapterId, chapterCopy(kind, chapterId))
  const keeper = keeperOf(work, {
    isTimed: kind === 'examination',
    at: (questions, answers) => resumeAt(questions, answers, askedFor),
  })
  return {
    ...keeper,
    async handIn(send, given) {
      const reply = await keeper.handIn(send, given)
      if (kind === 'practice' && !failed(reply)) forgetSimilar(userId)
      return reply
    },
  }
}

/** For work that the service has no copy of, such as a quiz: the answers and the time wait on this phone alone. */
export function keptHere(work: string): Keeper {
  const userId = session.user?.id
  const answers = draft<readonly CachedAnswer[]>(`${work} answers`, userId, [])
  const time = draft(`${work} time`, userId)
  return {
    resume: questions => ({
      answers: answers.value,
      at: resumeAt(questions, answers.value),
      seconds: Number(time.value),
    }),
    keep(answer, seconds) {
      answers.value = withAnswers(answers.value, [answer])
      time.value = String(seconds)
    },
    async handIn(send) {
      const sent = answers.value
      const reply = await send()
      if (failed(reply)) return reply
      answers.value = notArrived(answers.value, sent)
      time.value = ''
      return reply
    },
  }
}

/** For questions similar to another one: the answers stay on this phone until that question's chapter is handed in. */
export function similarAnswers(fatherID: number, at: number): Keeper {
  const kept = unsubmitted(session.user?.id, 'similarExams', fatherID)
  return {
    resume: () => ({ answers: kept.value.lists, at }),
    keep: kept.keep,
  }
}
