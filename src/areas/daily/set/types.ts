import type { QuestionItem } from '@/areas/question'

/** What the service says of a day's questions as a whole. */
export interface SetInfo {
  top_name: string
  basic_name?: string
  course_id?: number
  /** 0: the person has not bought the course that the questions come from. */
  buy_status?: number
}

/** The questions of a day. Once handed in, each brings its answer. */
export interface DailySet {
  info?: SetInfo
  lists?: (QuestionItem & { check_answer?: string })[]
}

export interface SetResult {
  /** In per cent; decimals come as text. */
  correct_rate: number | string
  /** Markup that the service has chosen for this result. */
  every_tips?: string
  /** The picture of the teacher's code. */
  every_er_code?: string
}
