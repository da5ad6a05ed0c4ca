import { currentPage, navigateTo, type QueryInput, type Route } from '@/phone/pages'
import { api, briefly, cm, failed } from '@/request'
import { showWork } from '../atWork'
import { courseIdOf, isEbook, isVideoCourse, type AnyCourse } from './course'

export interface ListedCourse extends AnyCourse {
  /** 1: the question bank's chapters are a plain list. */
  temp_type?: number
  /** 1: the user has it. */
  buy_status: number
  /** 1: it has pages of the newer kind. Some lists say it by the other name. */
  v3_is?: number
  show_v3_status?: number
}

const chapterTree: Route = 'pages1/topic_list/unfold_list'
const newerCourse: Route = 'pages3/courseScheduleDetail/courseScheduleDetail'

/** Orders lead to newer pages where a course has them: the field that says so, and the newer page for question banks. */
const newerPages = {
  orders: { by: 'v3_is', banks: newerCourse },
  order: { by: 'show_v3_status', banks: 'pages3/courseScheduleDetail/courseQuestionDetail' },
} satisfies Record<string, { by: 'v3_is' | 'show_v3_status'; banks: Route }>

interface More {
  /** The list of orders, or an order. */
  from?: keyof typeof newerPages
  /** For the catalogue of a video course: 1 hides how many study it. */
  svip?: number
  /** For the goods page: which kind of goods is paid. */
  payType?: number
}

/** The page where a course is studied, or sold if the person doesn't have it. */
export function courseTarget(course: ListedCourse, { from, svip, payType }: More = {}): [Route, QueryInput] {
  const { buy_status, temp_type } = course
  const newer = from && newerPages[from]
  const id = courseIdOf(course)
  if (buy_status !== 1) return ['pages1/index/goodsDetail/goodsDetail', { id, type: 1, payType }]
  if (isEbook(course) && from !== 'orders') return ['pages1/books/books', { id }]
  if (newer && (course[newer.by] === 1 || isEbook(course)))
    return [isVideoCourse(course) ? newerCourse : newer.banks, { course_id: id, type: 1 }]
  if (isVideoCourse(course)) return ['pages1/video_list/video_list', { id, svip }]
  return [temp_type === 1 ? 'pages1/topic_list/topic_list' : chapterTree, { id }]
}

export function openCourse(course: ListedCourse, more?: More): void {
  const target = courseTarget(course, more)
  if (target[0] === chapterTree && course.temp_type === undefined)
    void openAsSold(courseIdOf(course), target, more)
  else navigateTo(...target)
}

/** Some pages aren't told what a course is, or how it lists its chapters. Its goods page is. */
async function openAsSold(id: AnyCourse['id'], otherwise: [Route, QueryInput], more?: More): Promise<void> {
  const page = currentPage()
  const asking = cm<{ info: ListedCourse }>(api.thirdCourseInfo, { id }, briefly)
  const reply = await showWork(asking)
  if (!page?.onTop) return
  const info = failed(reply) ? undefined : reply?.info
  navigateTo(...(info ? courseTarget({ ...info, id, buy_status: 1 }, more) : otherwise))
}
