import { gradeOnce, type SentAnswer } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { oneMore } from '@/store/sendOnce'
import { idOf } from '@/utils/idOf'
import { examOf } from '../requests'
import { trainingsAfter } from '../trainings'
import { handInExam, wrongInExam } from './requests'

/** An exam that is graded, with the questions that were answered wrongly. */
export interface Graded {
  exam_id: number
  error_ids: number[]
}

/**
 * An exam whose reply got lost. It is graded, also when its wrong questions can't be told: then there is no training.
 */
async function gradedAs(exam_id: number): Promise<Graded> {
  const wrong = await wrongInExam(exam_id)
  return { exam_id, error_ids: failed(wrong) ? [] : wrong.lists.map(({ id }) => id) }
}

/** Hands in the exam of a chapter, and prepares the training that follows it, even if the page was left meanwhile. */
export async function sendExam(
  course_id: number,
  chapter_id: number,
  exams: readonly SentAnswer[],
): Promise<Reply<Graded>> {
  const newest = oneMore(
    () => examOf(course_id, chapter_id),
    reply => Number(reply?.exam_id),
  )
  const work = `exam of chapter ${chapter_id}`
  const reply = await gradeOnce(work, exams, newest, () => handInExam(chapter_id, exams))
  const graded = typeof reply === 'number' ? await gradedAs(reply) : reply
  if (failed(graded)) return graded
  const { exam_id } = graded
  const error_ids = (graded.error_ids ?? []).map(id => idOf(id))
  const trainings = trainingsAfter({ chapter_id, course_id, exam_id })
  trainings.clear()
  trainings.begin(error_ids)
  return { ...graded, error_ids }
}
