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

/** Where courses are opened from, and what opens there: e-books in their own catalogue, or like question banks. */
const places = {
  studyCentre: { ebooks: true },
  olderHome: { ebooks: false },
  ownClass: { ebooks: true },
  ownSearch: { ebooks: true },
  courseSearch: { ebooks: false },
  goodsList: { ebooks: false },
  claims: { ebooks: true },
}
export type Place = keyof typeof places

interface More {
  /** For the catalogue of a video course: 1 hides how many study it. */
  svip?: number | string
  /** For the goods page: which kind of goods is paid. */
  payType?: number
}

/** Where a course is studied, or bought by who does not have it. */
export function courseTarget(course: ListedCourse, from: Place, more: More = {}): [Route, QueryInput] {
  const { buy_status, id = course.course_id } = course
  const [type, temp_type] = [Number(course.type ?? course.course_type), Number(course.temp_type)]
  const { svip, payType } = more
  if (buy_status !== 1) return ['pages1/index/goodsDetail/goodsDetail', { id, type: 1, payType }]
  if (type === 3 || type === 4) return ['pages1/video_list/video_list', { id, svip }]
  if (type === 7 && places[from].ebooks) return ['pages1/books/books', { id }]
  return [temp_type === 1 ? 'pages1/topic_list/topic_list' : 'pages1/topic_list/unfold_list', { id }]
}

export function openCourse(course: ListedCourse, from: Place, more?: More): void {
  navigateTo(...courseTarget(course, from, more))
}
