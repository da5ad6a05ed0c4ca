import type { QuestionItem, SentAnswer } from '@/areas/question'
import { api, cm, failed, post, type Endpoint, type Reply } from '@/request'
import type { EntriesReply } from './book/entries'
import type { QuestionsReply, QuizResult } from './types'

export const chapterQuestions = (course_id: number, chapter_id: number) =>
  cm<QuestionsReply>(api.examExams, { course_id, chapter_id })
export const handInPractice = (chapter_id: number, exams: SentAnswer[]) =>
  post<{ practise_id: number }>(api.examPractiseAction, { chapter_id, exams })
export const handInExam = (chapter_id: number, exams: readonly SentAnswer[]) =>
  post<{ exam_id: number; error_ids?: number[] }>(api.examExamAction, { chapter_id, exams })

/** The questions of an exam that was handed in, with its answers. */
export const examAnalysis = (exam_id: number) => cm<QuestionsReply>(api.examParse, { exam_id })
export const wrongInExam = (exam_id: number) => cm<QuestionsReply>(api.examWrongExams, { exam_id })

/** For each of these questions one to train on, which names it in its `exam_id`. */
export const trainingFor = (course_id: number, chapter_id: number, exam_ids: readonly number[]) =>
  post<{ lists: QuestionItem[] }>(api.examGet_chapter_similar_exams, { course_id, chapter_id, exam_ids })
export const similarTo = (exam_id: number) =>
  cm<{ list: QuestionItem[] }>(api.examGet_similar_exams, { exam_id })

export const lessonQuiz = (course_id: number, chapter_id: number) =>
  cm<QuestionsReply>(api.courseDetect, { course_id, chapter_id })
export const handInQuiz = (chapter_id: number, right_num: number, exams: SentAnswer[]) =>
  post<QuizResult>(api.courseDetectAction, { chapter_id, right_num, exams })

/** The questions of an older book. Some have their id elsewhere. */
export async function entriesOf(entries: Endpoint, place: object): Promise<Reply<EntriesReply>> {
  const reply = await cm<EntriesReply>(entries, { ...place })
  if (failed(reply)) return reply
  const lists = (reply.lists ?? []).map(entry => ({ ...entry, id: entry.id || entry._id! }))
  return { ...reply, lists }
}

/** Tells the service of an answer: a right one takes its question out of the book. */
export const answerInBook = (answer: SentAnswer & { year?: string }, isText: boolean) =>
  post(api.recordWrongAction, { ...answer, status: 1 }, { showToastSuccess: isText })
export const takeOutOfBook = (from: Endpoint, id: number, year?: string) => post(from, { id, year })
