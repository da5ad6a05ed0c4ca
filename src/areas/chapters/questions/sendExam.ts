import type { ExamAnswer, Id } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { whoIsHere } from '@/store/session'
import { sameId } from '@/utils/sameId'
import { examOf } from '../requests'
import { trainingsAfter } from '../trainings'
import { lastAnswers } from './answers'
import { handInExam, wrongInExam } from './requests'

/** An exam that is graded, with the questions that were answered wrongly. */
export interface Graded {
  exam_id: Id
  error_ids: Id[]
}

/**
 * Hands in the exam of a chapter, and begins the training that follows it, also for who has left by now. When the reply
 * gets lost, the service tells whether it has an exam that it did not have before. It has to tell that at once: who has
 * answered on since then has more to hand in.
 */
export async function sendExam(
  course_id: Id,
  chapter_id: Id,
  exams: readonly ExamAnswer[],
): Promise<Reply<Graded>> {
  const isStillHere = whoIsHere()
  async function newest(): Promise<Reply<Id>> {
    const reply = await examOf(course_id, chapter_id)
    if (!isStillHere()) return undefined // and nothing is sent in another's name
    return failed(reply) ? reply : (reply?.exam_id ?? 0)
  }
  async function unheard(): Promise<Graded | undefined> {
    const exam_id = failed(before) ? undefined : await newest()
    if (failed(exam_id) || sameId(exam_id, before as Id)) return undefined
    const wrong = await wrongInExam(exam_id)
    return failed(wrong) ? undefined : { exam_id, error_ids: wrong.lists.map(({ id }) => id) }
  }

  const before = await newest()
  if (before === undefined) return undefined
  const reply = await handInExam(chapter_id, lastAnswers(exams))
  const graded = reply === undefined ? await unheard() : reply
  if (failed(graded)) return graded
  const { exam_id, error_ids = [] } = graded
  const trainings = trainingsAfter({ chapter_id, course_id, exam_id })
  trainings.clear()
  trainings.begin(error_ids)
  return { ...graded, error_ids }
}
