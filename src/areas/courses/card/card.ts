import type { QueryInput, Route } from '@/phone/pages'
import { courseIdOf, isQuestionBank, isVideoCourse } from '@/ui/courses/course'
import type { ClassCourseItem, ClassEntry, CourseCardItem, CourseEntry, Offered } from './types'

/** The video courses and the question banks of a class. Other kinds of courses aren't listed. */
export function groupsOf(courses: readonly ClassCourseItem[]) {
  return [
    { name: '套课程', courses: courses.filter(isVideoCourse) },
    { name: '套题库', courses: courses.filter(isQuestionBank) },
  ].filter(group => group.courses.length)
}

export interface Mark {
  text: string
  tone: 'on-air' | 'bookable' | 'quiet' | 'trial'
  /** Which part of the person's live classes a tap opens. Without one it opens all live classes, or the trial. */
  boxIndex?: number
}

const marks = {
  watch: { text: '看直播', tone: 'bookable' },
  onAir: { text: '直播中', tone: 'on-air', boxIndex: 0 },
  bookable: { text: '可预约', tone: 'bookable', boxIndex: 1 },
  booked: { text: '已预约', tone: 'quiet', boxIndex: 2 },
  replay: { text: '可回放', tone: 'quiet', boxIndex: 3 },
  trial: { text: '可试学', tone: 'trial' },
} satisfies Record<string, Mark>

/** The mark of an entry's live class or trial, if it has one. */
export function markOf(item: Offered): Mark | undefined {
  const { buy_status, has_live, live_status, appointment, try_status } = item
  if (buy_status === 0) {
    if (has_live) return marks.watch
    return try_status ? marks.trial : undefined
  }
  if (buy_status !== 1 || !has_live) return undefined
  if (live_status === 0) return appointment ? marks.booked : marks.bookable
  return { 1: marks.onAir, 3: marks.replay }[live_status ?? -1]
}

/** "共3门课程+2套题库" */
export function classContent({ video_course_num = 0, exam_course_num = 0 }: ClassEntry): string {
  const parts = [
    video_course_num > 0 && `${video_course_num}门课程`,
    exam_course_num > 0 && `${exam_course_num}套题库`,
  ].filter(Boolean)
  return parts.length ? `共${parts.join('+')}` : ''
}

/** "共12章48节内容" */
export function courseContent({ chapter_num = 0, chapter_node_num = 0 }: CourseEntry): string {
  return `共${chapter_num > 0 ? `${chapter_num}章` : ''}${chapter_node_num > 0 ? `${chapter_node_num}节` : ''}内容`
}

/** "8章48节320道题" */
export function bankContent({
  chapter_num = 0,
  chapter_node_num = 0,
  exam_num = 0,
}: ClassCourseItem): string {
  return `${chapter_num > 0 ? `${chapter_num}章` : ''}${chapter_node_num}节${exam_num}道题`
}

/** The key of an entry in a list. A class and a course may have the same id. */
export const keyOf = (item: CourseCardItem) =>
  item.isCollection ? `class ${item.id}` : `course ${courseIdOf(item)}`

/** A course's page; `tab` 0 is its introduction, 1 its content. */
export function coursePage(course: CourseEntry | ClassCourseItem, tab?: number): [Route, QueryInput] {
  return ['pages3/courseScheduleDetail/courseScheduleDetail', { course_id: courseIdOf(course), type: tab }]
}

export function entryPage(item: CourseCardItem, tab: number): [Route, QueryInput] {
  return item.isCollection
    ? ['pages3/courseDetail/courseDetail', { id: item.id, type: tab }]
    : coursePage(item, tab)
}
