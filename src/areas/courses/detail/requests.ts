import { api, cm, type Reply } from '@/request'
import type { ClassDetails, CourseDetails, Curriculum } from './types'

type Id = number | string | undefined

export const courseDetails = (id: Id) => cm<CourseDetails>(api.thirdCourseDetails, { id })
export const bankDetails = (id: Id) => cm<CourseDetails>(api.courseExam_course_info, { id })
export const classDetails = (id: Id) => cm<ClassDetails>(api.thirdClassesInfo, { id })

/** What is in a course. Its `info` is only an introduction: a mock exam, which has no lessons, may come without either. */
export async function curriculum(id: Id): Promise<Reply<Curriculum>> {
  const reply = await cm<Curriculum>(api.thirdCourseChapters, { id })
  return reply && 'lists' in reply && !reply.info?.content ? { ...reply, info: undefined } : reply
}
