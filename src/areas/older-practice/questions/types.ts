import type { QuestionItem } from '@/areas/question'

/** What a page says of its questions as a whole. */
export interface QuestionsInfo {
  id?: number
  /** The title of the page. */
  top_name?: string
  chapter_id?: number
  chapter_name?: string
  /** How many were answered wrongly, where that is known from the start. */
  wrong_num?: number
}

export interface QuestionsReply {
  info: QuestionsInfo
  lists: QuestionItem[]
}

export interface QuizResult {
  /** In per cent. */
  correct_rate: number
  correct_num: number
  error_num: number
}
