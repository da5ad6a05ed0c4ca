import type { QueryInput, Route } from '@/phone/pages'
import { openOnTap } from '@/ui/openOnTap'

export interface OwnedCourse {
  id: number
  buy_status: number
  /** 1, 2 and 6 are question banks, 3 and 4 video courses, 7 are e-books. */
  type?: number
  /** 1: the question bank's chapters are a plain list. */
  temp_type?: number
}

/** Where a course is studied, or bought by who does not own it. The older home page knows no e-books. */
export function courseTarget(
  { id, buy_status, type, temp_type }: OwnedCourse,
  { ebooks = false } = {},
): [Route, QueryInput] {
  if (buy_status !== 1) return ['pages1/index/goodsDetail/goodsDetail', { id, type: 1 }]
  if (type === 3 || type === 4) return ['pages1/video_list/video_list', { id }]
  if (ebooks && type === 7) return ['pages1/books/books', { id }]
  return [temp_type === 1 ? 'pages1/topic_list/topic_list' : 'pages1/topic_list/unfold_list', { id }]
}

export function openCourse(course: OwnedCourse, options?: { ebooks?: boolean }): void {
  void openOnTap(...courseTarget(course, options))
}
