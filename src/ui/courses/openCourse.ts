import { navigateTo, type QueryInput, type Route } from '@/phone/pages'
import { idOf, isEbook, isVideoCourse, type AnyCourse } from './course'

export interface ListedCourse extends AnyCourse {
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
  goodsPage: { ebooks: true },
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
  const { buy_status, temp_type } = course
  const { svip, payType } = more
  const id = idOf(course)
  if (buy_status !== 1) return ['pages1/index/goodsDetail/goodsDetail', { id, type: 1, payType }]
  if (isVideoCourse(course)) return ['pages1/video_list/video_list', { id, svip }]
  if (isEbook(course) && places[from].ebooks) return ['pages1/books/books', { id }]
  return [Number(temp_type) === 1 ? 'pages1/topic_list/topic_list' : 'pages1/topic_list/unfold_list', { id }]
}

export function openCourse(course: ListedCourse, from: Place, more?: More): void {
  navigateTo(...courseTarget(course, from, more))
}
