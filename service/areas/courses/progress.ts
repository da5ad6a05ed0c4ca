import type { StudyFigures } from '@/areas/shop/types'
import type { Call } from '../../core'
import { accountOfToken } from '../account/accounts'
import { lessonsOf, videoCourse } from '../lessons/courses'
import { answered, rateOf, studied } from '../lessons/study'
import { workOf } from '../older-practice/lists'
import { courseById, total } from './banks'
import type { CatalogueCourse } from './catalogue'
import { amountOf } from './facts'

/** How far the caller is with a course. Every list tells the same of it. */
export function progressOf(call: Call, course: Pick<CatalogueCourse, 'id'>): StudyFigures {
  const { exam_num, chapter_node_num } = amountOf(course)
  const video = videoCourse(course.id)
  if (!video) {
    const children = courseById(course.id)?.chapters ?? []
    const isKnown = accountOfToken(call.world, call.token) !== undefined
    const work = isKnown ? workOf(call)({ id: 0, children }) : {}
    return { ...work, exam_num, ebook_num: chapter_node_num, ebook_page: 286 }
  }
  const lessons = lessonsOf(video)
  const study_rate = Math.round(total(lessons, lesson => rateOf(call, lesson)) / (lessons.length || 1))
  return {
    study_num: lessons.filter(lesson => studied(call, lesson).view_max).length,
    study_rate,
    exercise_num: total(lessons, lesson => answered(call, lesson)),
    exam_num,
    done_rate: study_rate,
  }
}
