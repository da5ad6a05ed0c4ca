import { api, cm } from '@/request'
import type { ClassDetails, CourseDetails, Curriculum } from './types'

type Id = number | string | undefined

export const courseDetails = (id: Id) => cm<CourseDetails>(api.thirdCourseDetails, { id })
export const bankDetails = (id: Id) => cm<CourseDetails>(api.courseExam_course_info, { id })
export const classDetails = (id: Id) => cm<ClassDetails>(api.thirdClassesInfo, { id })

export const curriculum = (id: Id) => cm<Curriculum>(api.thirdCourseChapters, { id })
