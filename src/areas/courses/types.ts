import type { Goods } from '@/areas/shop'

/** A node of a question bank's chapter tree. */
export interface CourseChapter {
  id: number
  name: string
  course_id: number
  /** 0: locked for this user. */
  buy_status: number
  done_num: number
  exam_num: number
  children?: CourseChapter[]
}

/** A node of the tree of a video course or an e-book: what can be studied, or a chapter that holds it. */
export interface LessonNode {
  id: number
  name: string
  course_id: number
  /** Above 0: can be tried without buying. */
  try_num?: number
  /** 1: open to everybody. */
  free_status?: number
  /** Of a lesson: how much was watched, and how long it is. */
  view_length?: number
  video_length?: number
  /** Of an e-book's chapter: 0 a PDF, 1 rich text. */
  ebook_type?: number
  children?: LessonNode[]
}

/** How the locked chapters of a course can be opened; 0 for the ways it does not offer. */
export interface UnlockOptions {
  buy_unlock?: number
  code_unlock?: number
  evaluate_unlock?: number
  /** The id of an activity. */
  activity_unlock?: number
  /** A class package that holds the course. */
  vip_id?: number | ''
}

/** What a locked course can be opened by taking part in, told by a poster. */
export interface Activity {
  name: string
  image: string
}

export interface ChapterReply {
  lists: CourseChapter[]
  unlock: UnlockOptions
}

/** A course that the user studies. */
export interface HeldCourseRow {
  course_id: number
  course_type: number
  /** 1: the question bank's chapters are a plain list. */
  temp_type?: number
  /** 1 valid, 0 expired. */
  buy_status: number
  cover_img: string
  course_title: string
  /** How long it is valid, in words. */
  effective_day?: string
  /** Lessons there are by now. */
  video_num?: number
  /** Lessons studied. */
  study_num?: number
  /** Questions: practised, answered in exams, and all there are. */
  exercise_num?: number
  done_num?: number
  exam_num?: number
  /** Per cent: studied; right in exams, or studied in a question bank's list; right in practice. */
  study_rate?: number
  done_rate?: number
  exercise_rate?: number
  /** Chapters and pages of an e-book. */
  ebook_num?: number
  ebook_page?: number
}

/** A class package that the user belongs to. */
export interface HeldClassRow {
  id: number
  cover_img: string
  name: string
  /** How long it is valid, in words. */
  effective_time?: string
  video_course_num: number
  exam_course_num: number
}

/** A row of the older lists of goods. */
export interface ListedGoods extends Goods {
  /** 1: the question bank's chapters are a plain list. */
  temp_type?: number
  /** 0: it comes by post. */
  virtual?: number
  /** Of a class: 0 tells how many have bought it. */
  svip?: number
}
