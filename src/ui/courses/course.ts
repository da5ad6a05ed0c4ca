/** A course as any list tells of it. The newer lists name its id and its type otherwise. */
export interface AnyCourse {
  id?: number
  course_id?: number
  /** What it is: see below. */
  type?: number
  course_type?: number
}

export const idOf = ({ id, course_id }: AnyCourse) => id ?? course_id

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
