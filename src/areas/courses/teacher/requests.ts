import { api, cm } from '@/request'
import type { CourseEntry } from '../card/types'

export interface TeacherInfo {
  /** A large picture; without one the portrait takes its place. */
  img?: string
  portrait: string
  summary: string
  /** Of the course that led here. */
  course_title: string
  course_cover_img: string
  course_buy_status: number
  /** Above 0: the course can be tried. */
  try_status: number
}

export interface TeacherCourse extends CourseEntry {
  virtual_sale_num?: number
}

export const teacherInfo = (teacher_id: number, course_id?: number) =>
  cm<{ info: TeacherInfo }>(api.courseTeacher_info, { teacher_id, course_id })

export const teacherCourses = (teacher_id: number) =>
  cm<{ list: TeacherCourse[] }>(api.courseTeacher_courses, { teacher_id })
