import type { SentAnswer } from '@/areas/question'
import { api, briefly, cm, failed, post, type Reply } from '@/request'
import type { ChapterRow } from '@/ui/recordTree'
import type { OlderBook } from './books/shelves'
import type { BookReply, ChaptersReply, CopyReply, ResultReply } from './types'
import type { LastHandIn, ProgressCopy } from './unfinished/versions'

export const chaptersOf = (id: number | undefined, page?: 1) =>
  cm<ChaptersReply>(api.courseChapterExam, { page, id })
export const subChaptersOf = (course_id: number | undefined, chapter_id: number, page?: 1) =>
  cm<ChaptersReply>(api.courseChapterExamChild, { page, course_id, chapter_id })

/** The exam that the person has taken of a chapter; `exam_id` is 0 when there is none. */
export const examOf = (course_id: number, chapter_id: number) =>
  cm<{ exam_id: number }>(api.examGet_chapter_exam_id, { course_id, chapter_id }, briefly)

const copies = {
  practice: [api.cachePractice, api.cachePractice_action, api.cachePracticeDel],
  examination: [api.cacheExamination, api.cacheExamination_action, api.cacheExaminationDel],
} as const

/** Work that can be left unfinished, and is then kept by the service. */
export type CopyKind = keyof typeof copies

/** The service's copy of a chapter that was left unfinished. Only exams are sat against the clock. */
export function chapterCopy(kind: CopyKind, chapter_id: number) {
  const [kept, keep, remove] = copies[kind]
  return {
    read: () => cm<CopyReply>(kept, { chapter_id }, { ...briefly, byId: true }),
    secondsIn: ({ exam_time = 0 }: ProgressCopy) => Number(exam_time),
    write(exams: SentAnswer[], seconds: number) {
      const exam_time = kind === 'examination' ? seconds : undefined
      return post(keep, { chapter_id, exams, exam_time }, briefly)
    },
    remove: () => post(remove, { chapter_id }, briefly),
    handedIn: () => handedInOf(kind, chapter_id),
  }
}

/** What was handed in last of a chapter, on whatever phone. */
export async function handedInOf(kind: CopyKind, chapter_id: number): Promise<Reply<LastHandIn>> {
  const reply = await cm<{
    lists?: { id: number; done_answer?: string | null }[]
    result_id?: number
  } | null>(
    'third/exam/index',
    { error: 0, grasp: 0, collect: 0, type: kind === 'practice' ? 1 : 2, chapter_id },
    briefly,
  )
  if (failed(reply)) return reply
  const { result_id, lists = [] } = reply ?? {} // a mock exam's paper may have no card
  const answers = Object.fromEntries(lists.map(({ id, done_answer }) => [id, done_answer ?? '']))
  // Practice has no id, only its answers: the id is always that of the last exam.
  return { answers, sign: kind === 'practice' ? answers : { ...answers, exam: String(result_id) } }
}

export const resultOf = (kind: CopyKind, id: number) =>
  kind === 'practice'
    ? post<ResultReply>(api.examPractiseFruit, { practise_id: id })
    : post<ResultReply>(api.examExamFruit, { exam_id: id })

/** `year` is "" where a book has none. */
export const bookCourses = ({ courses, type }: OlderBook, year?: number | '') =>
  cm<BookReply>(courses, { type, year })
export const bookChapters = ({ chapters, type }: OlderBook, course_id: number, year?: number | '') =>
  cm<{ lists: ChapterRow[] }>(chapters, { course_id, type, year })
