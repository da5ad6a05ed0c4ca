import type { ClassCourseItem, ClassEntry, CourseEntry } from '@/areas/courses'
import type { Call } from '../../core'
import { catalogueOf, isVideo, ownClass, type CatalogueCourse, type classes } from './catalogue'
import { liveOffer } from '../live/live'
import { buyStatus } from '../shop/ownership'
import { total } from './banks'
import { amountOf, saleOf } from './facts'

export const teachers = [
  { teacher_id: 1, teacher_name: '周老师', teacher_portrait: '/service/media/avatar-1.png' },
  { teacher_id: 2, teacher_name: '陈老师', teacher_portrait: '/service/media/avatar-2.png' },
]

/** The states of live classes that belong to courses: to come, on air, to be watched again. */
const liveStates = [0, 1, 3]

/** What the person can do with a course: study it, try it, see its live class. */
export function offer(call: Call, course: CatalogueCourse) {
  const { id, type, index } = course
  const isLive = type === 4
  return {
    id,
    course_id: id,
    type,
    buy_status: buyStatus(call, 'course', id),
    try_status: type === 3 ? 1 : 0,
    ...(isLive ? liveOffer(call, liveStates[(index >> 2) % 3]!) : { has_live: 0 }),
    teachers: type === 3 || isLive ? teachers.slice(index % 3 ? 1 : 0) : [],
    ...amountOf(course),
  }
}

export const courseEntry = (call: Call, course: CatalogueCourse): CourseEntry => ({
  ...offer(call, course),
  title: course.title,
  subtitle: '随买随学，考前不限次数',
  ...saleOf(course),
  heat_num: 5 - (course.index % 4),
  basic_type: 1,
})

export const classCourse = (call: Call, course: CatalogueCourse): ClassCourseItem => ({
  ...offer(call, course),
  course_title: course.title,
})

/** What a class costs, and what its courses cost one by one. Every second class is cheaper than its courses. */
export function classSale(call: Call, id: number) {
  const courses = coursesOfClass(call, id)
  const single = total(courses, ({ price }) => Number(price))
  const saved = id % 2 ? single * 0.3 : 0
  return {
    price: (single - saved).toFixed(2),
    single: single.toFixed(2),
    original_price: total(courses, course => Number(saleOf(course).original_price)).toFixed(2),
    saved: saved.toFixed(2),
    sale_num: 15800 - id * 700,
  }
}

export function classEntry(
  call: Call,
  { id, name }: (typeof classes)[number],
): Omit<ClassEntry, 'isCollection'> {
  const { price, sale_num } = classSale(call, id)
  return {
    id,
    name,
    byname: id === 1 ? '' : '签约班',
    subtitle: '课程、题库与直播一次配齐\n班主任全程督学',
    buy_status: buyStatus(call, 'class', id),
    ...liveOffer(call, 1),
    badge_type: 2,
    heat_num: 5,
    sale_num,
    price,
    basic_type: 0,
    video_course_num: ownClass.video_course_num,
    exam_course_num: ownClass.exam_course_num,
  }
}

/** A class holds the last courses of its subject, and two question banks: the last ones, or those of the home tab. */
export function coursesOfClass(call: Call, id: number): CatalogueCourse[] {
  const videos = catalogueOf(call).filter(isVideo)
  const banks = catalogueOf(call).filter(({ type }) => type === 1 || type === 2)
  const held = id === ownClass.id ? banks.slice(-ownClass.exam_course_num) : banks.slice(3, 5)
  return [...videos.slice(-ownClass.video_course_num), ...held]
}
