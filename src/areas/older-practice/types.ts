import type { QuestionItem, ResultPart } from '@/areas/question'
import type { CourseRow } from '@/ui/recordTree'
import type { ProgressCopy } from './unfinished/versions'

/** How far the person is with a chapter. The rates are per cents, ready to be shown. */
export interface ChapterItem {
  id: number
  name: string
  /** 1 holds further chapters, 2 holds questions. */
  node_type: number
  /** 1 open to the person, 0 locked. */
  lock_status?: number
  exam_num: number
  /** Of practice. */
  exercise_num: number
  exercise_rate: number | string
  /** Of exams. */
  done_num: number
  done_rate: number | string
  progress_rate?: number | string
  /** 1 is an English chapter, which a web page practises. */
  category_type?: number
  /** The section that the chapter stands in; 0 in a bank without sections. */
  section_no?: number
  section_name?: string
}

/** A question bank. */
export interface BankInfo {
  id: number
  title: string
  /** 6 is a bank of mock exams. */
  type: number
  /** The chapter that was practised last, and the one to go on with. */
  last_id?: number
  chapter_id?: number
}

export interface ChaptersReply {
  info: BankInfo
  lists: ChapterItem[]
}

/** The questions of a chapter, and what the page says of them. */
export interface ExamsReply {
  info: { top_name: string; chapter_name: string }
  lists: QuestionItem[]
}

export interface CopyReply {
  lists?: ProgressCopy | null
}

/** The result of a practice or of an exam. */
export interface ResultReply {
  info: {
    submit_time: string
    course_title: string
    chapter_name: string
    score: number | string
    total_score: number | string
  }
  lists: ResultPart[]
}

/** A row at the top of the older books: questions that belong together across all courses. */
interface SummaryRow {
  title: string
  type: number
  total_num: number
  done_num?: number
}

export interface BookReply {
  tops: SummaryRow[]
  lists: CourseRow[]
}
