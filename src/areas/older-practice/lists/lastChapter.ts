import type { Id } from '@/areas/question'
import { storage } from '@/phone/storage'
import { sameId } from '@/utils/sameId'

/** Where the person was last in a question bank: the chapter they opened, and what they practised beneath it. */
interface LastChapterMark {
  course_id: Id
  chapter: { chapter_id: Id; column_id?: Id }
}

declare module '@/phone/storage' {
  interface StoredValues {
    course_list: LastChapterMark[]
  }
}

export function rememberChapter(courseId: Id, chapterId: Id): void {
  const marks = storage.get('course_list') ?? []
  const mark = marks.find(({ course_id }) => sameId(course_id, courseId))
  if (mark) mark.chapter.chapter_id = chapterId
  else marks.push({ course_id: courseId, chapter: { chapter_id: chapterId } })
  storage.set('course_list', marks)
}

export function rememberColumn(courseId: Id, chapterId: Id, columnId: Id): void {
  const marks = storage.get('course_list') ?? []
  for (const { course_id, chapter } of marks)
    if (sameId(course_id, courseId) && sameId(chapter.chapter_id, chapterId)) chapter.column_id = columnId
  storage.set('course_list', marks)
}
