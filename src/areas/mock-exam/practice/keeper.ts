import { chapterCopy, keeperOf, unfinishedWork } from '@/areas/older-practice'
import { shapeOf, type CachedAnswer, type Keeper, type QuestionItem } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { toSend } from '@/store/keptAnswers'
import { session } from '@/store/session'
import { keepPracticeAnswer } from '../requests'

/** The question after the one that was answered last. After the last question comes the first. */
function nextAfter(questions: readonly { id: number }[], answers: readonly CachedAnswer[]): number {
  const last = answers.findLast(({ exam_id }) => questions.some(({ id }) => id === exam_id))
  const at = last ? questions.findIndex(({ id }) => id === last.exam_id) : -1
  return (at + 1) % questions.length
}

/**
 * Practice on a paper: the service is told each answer at once, and grades what it knows together with what is handed
 * in. What it could not be told waits on the phone.
 */
export function practiceKeeper(paperId: number): Keeper {
  const work = unfinishedWork(session.user?.id, 'practice', paperId, {
    ...chapterCopy('practice', paperId),
    async write(_, __, unwritten) {
      let reply: Reply<unknown>
      for (const answer of unwritten) if (failed((reply = await keepPracticeAnswer(paperId, answer)))) break
      return reply
    },
  })
  const keeper = keeperOf(work, { at: nextAfter })
  /**
   * What the service has been told already isn't handed in again. But when every question is answered (fill-in ones can't
   * be), there would be nothing left to hand in: then all answers are.
   */
  const knownAnswers = (questions: readonly QuestionItem[]) => {
    const answered = new Set(work.answers.map(({ exam_id }) => exam_id))
    return { isKnown: questions.some(one => shapeOf(one) !== 'gap' && !answered.has(one.id)) }
  }
  return {
    ...keeper,
    resume: questions => ({
      ...keeper.resume(questions),
      ...knownAnswers(questions),
      besides: toSend(work.unwritten),
    }),
    catchUp: async (questions, seconds) => ({
      ...(await keeper.catchUp(questions, seconds)),
      ...knownAnswers(questions),
    }),
    keep(answer, seconds) {
      keeper.keep(answer, seconds)
      void work.tell()
    },
    handIn: (send, given) => keeper.handIn(joined => send({ ...joined!, isKnown: true }), given),
  }
}
