import { api, cm, type Reply } from '@/request'
import type { ClassDetails, CourseDetails, Curriculum } from './types'

export const courseDetails = (id?: number) => cm<CourseDetails>(api.thirdCourseDetails, { id })
export const bankDetails = (id?: number) => cm<CourseDetails>(api.courseExam_course_info, { id })
export const classDetails = (id?: number) => cm<ClassDetails>(api.thirdClassesInfo, { id })

/** What is in a course. Its `info` is only an introduction: a mock exam, which has no lessons, may come without either. */
export async function curriculum(id?: number): Promise<Reply<Curriculum>> {
  const reply = await cm<Curriculum>(api.thirdCourseChapters, { id })
  return reply && 'lists' in reply && !reply.info?.content ? { ...reply, info: undefined } : reply
}
