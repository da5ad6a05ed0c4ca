import type { QueryInput, Route } from '@/phone/pages'
import { lessonRoute } from '@/ui/courses/lessonRoute'
import type { LessonNode } from '../types'

/** The marks of a lesson: whether it is locked, and whether it can be tried all the same. */
export function marksOf({ try_num = 0, free_status }: LessonNode, owned: boolean) {
  const isLocked = !owned && free_status === 0
  return { isLocked, canTry: isLocked && try_num > 0 }
}

export const isOpen = ({ try_num = 0, free_status }: LessonNode, owned: boolean) =>
  owned || try_num > 0 || free_status === 1

function studiedRate({ view_length, video_length }: LessonNode): string {
  return view_length && video_length ? ((view_length / video_length) * 100).toFixed(2) : '0.00'
}

/** The page of a lesson, with what it tells of its course. */
export function lessonPage(node: LessonNode, tree: readonly LessonNode[]): [Route, QueryInput] {
  const query = {
    course_id: node.course_id,
    chapter_id: node.id,
    studyTime: studiedRate(node),
    total_length: tree.length,
    node_num: tree.flatMap(top => top.children ?? top).length,
  }
  return [lessonRoute(), query]
}

/** The page to read a chapter of an e-book: one for texts, one for PDFs. */
export function readerPage(
  { id, ebook_type }: Pick<LessonNode, 'id' | 'ebook_type'>,
  course_id: number,
): [Route, QueryInput] {
  return ebook_type === 1
    ? ['pages1/books/rich_detail', { course_id, chapter_id: id }]
    : ['pages1/books/books_detail', { sid: id }]
}
