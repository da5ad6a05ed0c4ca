import { gradeOnce, type QuestionItem, type SentAnswer } from '@/areas/question'
import type { Query } from '@/phone/pages'
import {
  api,
  briefly,
  cm,
  failed,
  isEmptyRecord,
  post,
  telling,
  type Endpoint,
  type Reply,
  type ReplyEnvelope,
} from '@/request'
import { oneMore } from '@/store/sendOnce'
import { workOn } from '../chapterAnswers'
import type { Book } from '../books'
import { loadCard } from '../cards/requests'
import type { Filters } from '../filterCache'
import type { ChapterReply, ParseReply } from '../types'

export interface Chapter {
  id: number
  name: string
  course_id: number
}

/** The questions of a page. A daily set has no chapter. */
export interface LoadedQuestions {
  chapter?: Chapter
  lists: QuestionItem[]
}

/** Asks for a page's questions, by its query and the filters of its card; `undefined` when the query lacks something. */
export type Load = (query: Query, filters: Filters) => Promise<Reply<LoadedQuestions>> | undefined

async function read<T>(
  asked: Promise<Reply<T>>,
  take: (reply: T) => LoadedQuestions,
): Promise<Reply<LoadedQuestions>> {
  const reply = await asked
  if (failed(reply)) return reply
  if (isEmptyRecord(reply)) return { lists: [] }
  return reply ? take(reply) : undefined
}

/** The questions of a chapter that stand in a book. `type`: 1 to practise, 2 to sit an exam, 3 to memorise. */
export function chapterOf({ from, byYear }: Book, type: 1 | 2 | 3): Load {
  return ({ chapter_id, year = '' }, filters) =>
    chapter_id
      ? read(
          cm<ChapterReply>(from, { year: byYear ? year : undefined, chapter_id, ...filters, type }),
          reply => reply,
        )
      : undefined
}

/** The questions of an exam that was handed in, with its answers. */
export function examOf({ analysis, byYear }: Book): Load {
  return ({ chapter_id, result_id, year = '' }) =>
    chapter_id
      ? read(
          cm<ParseReply>(analysis.from, { exam_id: result_id, year: byYear ? year : undefined }),
          ({ info, lists }) => ({
            chapter: info && { ...info, id: info.chapter_id, name: info.chapter_name },
            lists,
          }),
        )
      : undefined
}

const numbered = ({ lists }: LoadedQuestions): LoadedQuestions => ({
  lists: lists.map((question, index) => ({ ...question, sort: index + 1 })),
})

/** The questions of a day; `type` says whether the person goes on or starts over. */
export const dailySet: Load = ({ type, day }) =>
  type ? read(cm<LoadedQuestions>(api.thirdEveryIndex, { type, day }), numbered) : undefined

export const dailyResult: Load = ({ result_id: id }) =>
  id ? read(cm<LoadedQuestions>(api.thirdEveryParse, { id }), numbered) : undefined

/** Work that is handed in, with what only some of its receivers want to know. */
interface SentWork {
  exams: SentAnswer[]
  chapter_id?: number
  /** In whole minutes; 1 for practice. */
  exam_time?: number
  year?: string
  /** 1 takes rightly answered questions out of the wrong book. */
  auto_del?: 0 | 1
  day?: string
}

/** Hands work in. Gives the id of the result. */
export type SendWork = (work: SentWork) => Promise<Reply<{ result_id?: number; id?: number } | null>>

export const handInTo =
  (to: Endpoint): SendWork =>
  work =>
    post(to, work)

/** The exam's card tells its newest result. */
export const handInExam =
  (book: Book): SendWork =>
  async work => {
    const { chapter_id, year, exams } = work
    const { section, submit } = book.exam
    const newest = oneMore(
      () => loadCard(book, { type: 2, chapter_id, year }, briefly),
      ({ result_id }) => Number(result_id),
    )
    const reply = await gradeOnce(workOn(section, chapter_id, year), exams, newest, () =>
      handInTo(submit)(work),
    )
    return typeof reply === 'number' ? { result_id: reply } : reply
  }

interface Marked {
  exam_id: number
  course_id?: number
  chapter_id?: number
}
/** The service turns a mark over, and its words tell how it stands now. */
const turnOver = (mark: Endpoint, question: Marked, told: number) =>
  post<ReplyEnvelope>(mark, question, { ...telling(told), isAllres: true })
export const collect = (question: Marked) => turnOver(api.examCollectCollect, question, 1500)
export const master = (question: Marked) => turnOver(api.examGraspCollect, question, 2000)

export const takeOutOfWrong = (fields: { mongodb_id?: string; year?: string; chapter_id?: number }) =>
  post(api.wrongDel_action, fields, telling(2000))
