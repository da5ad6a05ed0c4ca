import { api, cm, post } from '@/request'
import type { ChapterRow, CourseRow } from '@/ui/recordTree'
import type { OwnBook } from '../books'

export interface CoursesReply {
  list: CourseRow[]
  /** Missing when there is nothing at all. */
  info?: { total_num: number }
}

export const coursesOf = ({ courses, byYear }: OwnBook, year?: number) =>
  cm<CoursesReply>(courses, { year: byYear ? year : undefined })

export const chaptersOf = ({ chapters, byYear }: OwnBook, course_id: number, year?: number) =>
  cm<{ list: ChapterRow[] }>(chapters, { course_id, year: byYear ? year : undefined })

export const removeChapters = ({ remove, byYear }: OwnBook, chapter_ids: number[], year: number) =>
  post(remove, { chapter_ids, year: byYear ? year : undefined })

/** A set of question banks that stand out, each with a cover. */
export interface CollectionGroup {
  name: string
  items: { id: number; title: string; cover_img: string }[]
}

export const collections = () => cm<{ lists: CollectionGroup[] }>(api.indexRefine)
