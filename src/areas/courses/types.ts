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

/** How the locked chapters of a course can be opened; 0 for the ways it does not offer. */
export interface UnlockOptions {
  buy_unlock: number
  code_unlock: number
  evaluate_unlock: number
  /** The id of an activity. */
  activity_unlock: number
  /** A class package that holds the course. */
  vip_id?: number | ''
}

export interface ChapterReply {
  lists: CourseChapter[]
  unlock: UnlockOptions
}
