import { storage } from '@/phone/storage'
import { idOf } from '@/utils/idOf'

/** Where the person was last in a question bank: the chapter they opened, and what they practised beneath it. */
interface LastChapterMark {
  course_id: number
  chapter: { chapter_id: number; column_id?: number }
}

declare module '@/phone/storage' {
  interface StoredValues {
    course_list: LastChapterMark[]
  }
}

export function rememberChapter(courseId: number, chapterId: number): void {
  const marks = storage.get('course_list') ?? []
  const mark = marks.find(({ course_id }) => idOf(course_id) === courseId)
  if (mark) mark.chapter.chapter_id = chapterId
  else marks.push({ course_id: courseId, chapter: { chapter_id: chapterId } })
  storage.set('course_list', marks)
}

export function rememberColumn(courseId: number, chapterId: number, columnId: number): void {
  const marks = storage.get('course_list') ?? []
  for (const { course_id, chapter } of marks)
    if (idOf(course_id) === courseId && idOf(chapter.chapter_id) === chapterId) chapter.column_id = columnId
  storage.set('course_list', marks)
}
