import { answersIn, readCopy, removeCopy, unsubmitted } from '@/areas/chapters'
import type { CachedAnswer, Id, Keeper, QuestionItem } from '@/areas/question'
import { failed } from '@/request'
import { session } from '@/store/session'
import { sameId } from '@/utils/sameId'
import { keepPracticeAnswer } from '../requests'

/** The question after the one that was answered last, round the circle. */
function nextAfter(questions: readonly QuestionItem[], answers: readonly CachedAnswer[]): number {
  const last = answers.findLast(({ exam_id }) => questions.some(({ id }) => sameId(id, exam_id)))
  const at = last ? questions.findIndex(({ id }) => sameId(id, last.exam_id)) : -1
  return (at + 1) % questions.length
}

/**
 * Practice on a paper: the service is told each answer at once. What it could not be told waits on the phone until the
 * next visit.
 */
export function practiceKeeper(paperId: Id): Keeper {
  const untold = unsubmitted(session.user?.id, 'practice', paperId)

  const removeOldCopy = () => untold.removeOldCopy(() => removeCopy('practice', paperId))

  async function tell(answer: CachedAnswer): Promise<void> {
    if (!(await removeOldCopy())) return
    if (!failed(await keepPracticeAnswer(paperId, answer))) untold.settle([answer])
  }

  return {
    async resume(questions) {
      const reply = (await removeOldCopy()) ? await readCopy('practice', paperId) : undefined
      const told = failed(reply) ? [] : answersIn(reply.lists ?? {})
      const own = [...(untold.answers ?? [])]
      for (const answer of own) void tell(answer)
      const answers = [...told, ...own]
      return { answers, unseen: own, at: nextAfter(questions, answers), isKnown: true }
    },
    keep(answer) {
      untold.keep(answer)
      void tell(answer)
    },
    handOver() {
      const sent = [...(untold.answers ?? [])]
      return hasArrived => {
        if (!hasArrived) return
        untold.settle(sent)
        untold.outdateCopy()
        void removeOldCopy()
      }
    },
  }
}
