import type { ClassEntry, CourseEntry } from '@/areas/courses'
import type { Goods } from '@/areas/shop'

export type RecommendedGoods = Record<'exams' | 'videos' | 'books' | 'papers', Goods[]>

/** The first page of a list of entries: the classes, then the first courses. */
export interface FirstEntries {
  class_list?: Omit<ClassEntry, 'isCollection'>[]
  course_list?: CourseEntry[]
  more?: number
}

export interface MoreEntries {
  list?: CourseEntry[]
  more: number
}
