import type { QuestionItem, ResultPart } from '@/areas/question'

/** A set of papers, one on each subject of an exam. */
export interface PaperSet {
  id: number
  title: string
}

export interface PaperSetInfo {
  title: string
  begin_day: string
  end_day: string
  /** 0: not bought. */
  buy_status: number
  /** What is said of the question bank that opens the set, and its goods id. */
  vip_title: string
  vip_id: number
  chapter_num: number
  exam_num: number
  price: string
  original_price: string
}

/** A paper of a set, and how far the person is with it. The rates are in per cent. */
export interface PaperRow {
  id: number
  name: string
  exam_num: number
  /** The questions that were practised. */
  exercise_num: number
  exercise_rate: number | string
  /** The questions that were answered in exams. */
  done_num: number
  done_rate: number | string
}

export interface PapersReply {
  info: PaperSetInfo
  lists: PaperRow[]
}

/** A part of a paper, as a summary lists it. */
export interface PartRow {
  name: string
  /** The kind of question it holds. */
  alias_name: string
  exam_num?: number
}

/** What is known of a paper before somebody sits it. */
export interface PaperSummary {
  info: {
    /** The title of the paper's set. A monthly paper has a `title` of its own instead. */
    course_title?: string
    title?: string
    /** The subject. */
    name: string
    total_score: number | string
    exam_minutes: number
    /** Of the last exam. `last_score` is the same, for the oldest pages. */
    score: number | string
    last_score?: number | string
    /** The id of the last exam's result; "" if there is none. */
    exam_id?: number | ''
    /** How often a monthly paper can still be sat at all, or one of a set today. */
    surplus_num: number
    /** Markup that explains that number. */
    simulation_rule?: string
    chapter_id: number
  }
  lists: PartRow[]
}

/** A monthly exam. Its title may begin with the name of its group: "[实务]一月模考". */
export interface MonthlyExam {
  id: number
  title: string
  icon: string
  /** 0: not open yet. */
  exam_status: number
}

export interface MonthlyReply {
  info?: { basic_name: string }
  lists: MonthlyExam[]
}

/** A part of a paper that is sat. */
export interface PaperPart extends Omit<PartRow, 'exam_num'> {
  id: number
  /** What is to be done in it. */
  remark: string
  exams: PaperQuestion[]
}

/** `num` counts through the whole paper, from 1. */
export type PaperQuestion = QuestionItem & { num: number }

export interface PaperReply {
  info?: {
    /** Missing if the service doesn't say how long the exam takes. */
    exam_minutes?: number | null
    exam_num?: number
  }
  lists: PaperPart[]
}

/** What the service's copy of an unfinished exam has beside the answers. */
export interface ExamProgress {
  /** The part that was being answered, from 0. */
  now_steper: number
  /** The candidate's shift, ticket number and room. */
  play: string
  number: string
  room: string
  /** The share that was answered, in per cent. */
  progress: string
  remaining_number: number
  /** In minutes. */
  remaining_time: number
  /** In seconds. */
  remaining_mic_time: number
  /** The minutes that have passed. */
  times: number
  /** How many were answered. */
  exam_num: number
}

/** The result of an exam. */
interface ExamResult {
  id: number
  chapter_id: number
  submit_time: string
  course_title: string
  chapter_name: string
  score: number | string
  total_score: number | string
  username: string
  admission_number: string
  /** In minutes: what there was, what was used, what was left. */
  exam_minutes: number
  exam_minute: number
  surplus_minute: number
  /** In per cent. */
  done_rate: number | string
  done_num: number
  undone_num: number
  correct_num: number
  max_score: number | string
  average_score: number | string
  mine_score: number | string
}

export interface ExamResultReply {
  info: ExamResult
  lists?: ResultPart[]
}

export interface PracticeResultReply {
  info: Pick<ExamResult, 'submit_time' | 'course_title' | 'chapter_name' | 'score' | 'total_score'> & {
    correct_rate: number | string
  }
  lists: ResultPart[]
}
