import type { QuestionItem, ResultPart } from '@/areas/question'
import type { CardQuestion } from './card'

/** What a card shows of a chapter or a book. */
export interface CardReply {
  lists: CardQuestion[]
  /** The latest exam result; "" when there is none. */
  result_id: number | ''
}

/** The questions to practise, to sit as an exam or to memorise. */
export interface ChapterReply {
  chapter: { id: number; name: string; course_id: number }
  lists: QuestionItem[]
}

/** The questions of an exam result, with the answers that were handed in. */
export interface ParseReply {
  info?: { chapter_id: number; chapter_name: string; course_id: number }
  lists: QuestionItem[]
}

/** What a result page shows; the counts and rates come ready to be shown. */
export interface ResultInfo {
  avatar: string
  nickname: string
  /** In per cent, of the questions answered. */
  correct_rate: number
  submit_time: string
  done_num: number
  correct_num: number

  score?: number
  total_score?: number
  course_title?: string
  chapter_name?: string
  exam_num?: number
  exam_minute?: number
  /** How all candidates did on this paper. */
  do_num?: number
  pass_rate?: number
  max_score?: number
  average_score?: number
  mine_score?: number

  /** The daily set only. */
  basic_name?: string
  day_num?: number
  done_sum?: number
  total_num?: number
  /** 1 while questions are left to answer. */
  step?: number
  day?: string
}

export interface ResultReply {
  info: ResultInfo
  lists: ResultPart[]
}
