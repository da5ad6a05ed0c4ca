import { api, cm } from '@/request'
import type { ClassCourseItem } from './types'

/** The courses of a class: as everybody sees them, or with what the user has of them. */
export function classCourses(own: boolean, class_id: number) {
  const path = own ? api.memberClass_courses : api.classesClass_courses
  return cm<{ list: ClassCourseItem[] }>(path, { class_id })
}
