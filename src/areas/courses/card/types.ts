interface CardTeacher {
  teacher_id: number
  teacher_name: string
  teacher_portrait: string
}

/** Whatever may have a live class or a trial. */
export interface Offered {
  id?: number
  /** 1: owned. */
  buy_status: number
  /** 1: can be tried without buying. */
  try_status?: number
  /** 1: a live class is attached; the next fields tell of the next one. */
  has_live?: number
  /** 0 upcoming, 1 on air, 3 to be watched again. */
  live_status?: number
  /** 1: the user has booked it. */
  appointment?: number
  live_teacher_portrait?: string
  live_teacher_name?: string
  live_time?: string
}

interface CourseFields extends Offered {
  course_id?: number
  type: number
  teachers?: CardTeacher[]
  chapter_num?: number
  chapter_node_num?: number
}

/** A course inside a class. */
export interface ClassCourseItem extends CourseFields {
  course_title: string
  /** Questions of a question bank. */
  exam_num?: number
}

export interface Listed {
  /** 1 new, 2 hot. */
  badge_type?: number
  subtitle?: string
  /** How many of five marks are lit. */
  heat_num?: number
  sale_num?: number
  price?: string
  /** 0: the price is the lowest of several. */
  basic_type?: number
}

export interface CourseEntry extends CourseFields, Listed {
  isCollection?: false
  title: string
}

/** A class is a bundle of courses. */
export interface ClassEntry extends Offered, Listed {
  isCollection: true
  id: number
  name: string
  /** Text of the corner tag. */
  byname?: string
  video_course_num?: number
  exam_course_num?: number
}

/** One entry of a course list. */
export type CourseCardItem = CourseEntry | ClassEntry
