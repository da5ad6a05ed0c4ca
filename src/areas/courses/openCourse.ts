import { navigateTo, type QueryInput, type Route } from '@/phone/pages'

/** A course as a list tells of it. The newer lists name id and kind otherwise. */
export interface ListedCourse {
  id?: number
  course_id?: number
  /** 1, 2 and 6 are question banks, 3 and 4 video courses, 7 are e-books. */
  type?: number
  course_type?: number
  /** 1: the question bank's chapters are a plain list. */
  temp_type?: number
  /** 1: the user has it. */
  buy_status: number
}

/** Where courses are opened from, and what opens there. */
const places = {
  studyCentre: { ebooks: true },
  olderHome: { ebooks: false },
}
type Place = keyof typeof places

/** Where a course is studied, or bought by who does not have it. */
export function courseTarget(course: ListedCourse, from: Place): [Route, QueryInput] {
  const { buy_status, temp_type, id = course.course_id, type = course.course_type } = course
  if (buy_status !== 1) return ['pages1/index/goodsDetail/goodsDetail', { id, type: 1 }]
  if (type === 3 || type === 4) return ['pages1/video_list/video_list', { id }]
  if (type === 7 && places[from].ebooks) return ['pages1/books/books', { id }]
  return [temp_type === 1 ? 'pages1/topic_list/topic_list' : 'pages1/topic_list/unfold_list', { id }]
}

export function openCourse(course: ListedCourse, from: Place): void {
  navigateTo(...courseTarget(course, from))
}
