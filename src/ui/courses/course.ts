/** A course as any list tells of it. The newer lists name its id and its type otherwise. */
export interface AnyCourse {
  id?: number
  course_id?: number
  /** What it is: see below. */
  type?: number
  course_type?: number
}

/** Lists that say `course_type` count their rows by an `id`, if they have one: the course's own is always `course_id`. */
export const courseIdOf = ({ id, course_id, course_type }: AnyCourse) =>
  course_type === undefined ? (id ?? course_id) : course_id

const isOneOf =
  (...types: number[]) =>
  ({ type, course_type = 0 }: AnyCourse) =>
    types.includes(type ?? course_type)

export const isQuestionBank = isOneOf(1, 2)
export const isVideoCourse = isOneOf(3, 4)
export const isMockExam = isOneOf(6)
export const isEbook = isOneOf(7)

/** A course that costs nothing counts as bought. */
export const freeAsBought = <Course extends { price: string; buy_status: number }>(course: Course): Course =>
  course.price === '0.00' ? { ...course, buy_status: 1 } : course
