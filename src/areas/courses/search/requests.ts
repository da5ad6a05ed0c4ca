import { api, cm, type Endpoint } from '@/request'
import type { ClassEntry } from '../card/types'
import { asRows } from '../lists/useCourseList'
import type { HeldClassRow, HeldCourseRow, ListedGoods } from '../types'

export const ownClasses = (keywords: string) =>
  asRows(cm<{ list?: HeldClassRow[] }>(api.studyMember_classes, { keywords }), ({ list }) => list)

const ownCourses = (endpoint: Endpoint) => (keywords: string, page: number) =>
  asRows(cm<{ list?: HeldCourseRow[] }>(endpoint, { page, limit: 20, keywords }), ({ list }) => list)
export const ownVideos = ownCourses(api.studyVideo_courses)
export const ownBanks = ownCourses(api.studyExam_courses)

interface Classes {
  class_list?: Omit<ClassEntry, 'isCollection'>[]
}
export const classes = (keyword: string) =>
  asRows(cm<Classes>(api.thirdClassesGet_list, { keyword, limit: 100 }), ({ class_list }) =>
    class_list?.map((row): ClassEntry => ({ ...row, isCollection: true })),
  )

type Shelf = 'videos' | 'exams'
export const recommended = (shelf: Shelf) => (keyword: string) =>
  asRows(
    cm<Partial<Record<Shelf, ListedGoods[]>>>(api.courseRecommend_list, { keyword }),
    shelves => shelves[shelf],
  )

export const catalogue = (type: 0 | 1 | 2) => (keyword: string, page: number) =>
  asRows(cm<{ lists?: ListedGoods[] }>(api.courseIndex, { type, page, keyword }), ({ lists }) => lists)
