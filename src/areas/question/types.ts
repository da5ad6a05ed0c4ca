/** `questionTypes` says what each stands for. */
export type QuestionType = 1 | 2 | 3 | 4 | 5

/** 1 a picture, 3 a video by its address, 4 a video by its id. Other kinds offer no media. */
export type QuestionMediaKind = number

export interface QuestionOption {
  /** The letter. */
  name: string
  /** The text, or a formula when the question's `latex` is set. */
  text: string
  value: string
  /** Chosen by the person. */
  isActive?: boolean
}

/** A question as the service sends it, and what the person did with it. */
export interface QuestionItem {
  id: number
  sort: number
  type: QuestionType
  /** Shown in place of the type. */
  tag_name?: string
  label?: string
  name: string
  /** 1 when the stem, the options and the analysis are formulas. */
  latex?: number
  img_video?: string
  iv_type?: QuestionMediaKind
  option?: QuestionOption[]
  /** The right value; of a multiple choice the right values, joined by ",". */
  answer: string
  /** The right answer of a true-or-false question: 1 true, 0 false. */
  tof?: 0 | 1
  ref_answer?: string
  star?: number | string
  statistics_text?: string
  analyze?: string
  analyze_file?: string
  file_type?: QuestionMediaKind
  skill_way?: string
  knowledge_file?: string
  knowledge_origin?: string
  knowledge_content?: string
  collect_status?: number
  grasp_status?: number
  /** Names the question's place in the wrong book. */
  mongodb_id?: string
  /** What the service keeps as the person's answer; "" when there is none. */
  done_answer?: string

  /** What follows is told by the older endpoints only. 1: there are similar questions to strengthen it. */
  similar?: number
  /** What was handed in. */
  check_answer?: string
  /** What the teachers say to those who doubt a question. */
  knowledge_point?: string
  /** The question itself, where `id` names its place in a book; or the one it trains for. */
  exam_id?: number
  /** Its place in a book, where `id` is empty. */
  _id?: number
  course_id?: number
  chapter_id?: number

  /** Answered: the answer is confirmed and, outside exams, judged. */
  chooes?: boolean
  /** The confirmed answer, in the form of `answer`. */
  answerResult?: string
  /** An option of a multiple choice was touched, so there is something to confirm. */
  isinit?: boolean
  /** The text of a short answer, and whether its box is open. */
  myAnswer?: string
  edit?: boolean
}

/** One confirmed answer. */
export interface ExamAnswer {
  id: number
  answer: string
}

/** The same as the service is sent it: the answer to a true-or-false question is the number 1 or 0. */
export interface SentAnswer {
  id: number
  answer: string | number
}

/** Answers by the ids of their questions. */
export type AnswersById = Readonly<Record<string, string>>

/** The same answer as the phone keeps it until the submit. */
export type { CachedAnswer } from '@/store/keptAnswers'

/** The questions of one type in a result, and how they went. */
export interface ResultPart {
  name: string
  total_num: number
  correct_num: number
  error_num: number
}
