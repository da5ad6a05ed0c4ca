import { storedRecord } from '@/phone/storage'
import { sameId } from '@/utils/sameId'
import type { Id, LessonItem, VideoChapter } from './types'

/** Where a person has stopped in a course. */
interface LastStudiedEntry {
  course_id: Id
  chapter: VideoChapter
  /** Possibly of another chapter, which was studied before. */
  item?: LessonItem
}

/** One entry for each course, in the order in which they were first opened. */
const entries = storedRecord<LastStudiedEntry[]>('video', () => [])

/** The chapter that was opened last. */
export function lastChapter(course: Id): Id | undefined {
  return entries.value.find(({ course_id }) => course_id === course)?.chapter.id
}

export function rememberChapter(course_id: Id, chapter: VideoChapter): void {
  entries.change(list => {
    const known = list.find(entry => entry.course_id === course_id)
    if (known) known.chapter = chapter
    else list.push({ course_id, chapter })
  })
}

const isOf = (course: Id, chapter: Id) => (entry: LastStudiedEntry) =>
  sameId(entry.course_id, course) && sameId(entry.chapter.id, chapter)

/** The lesson that was chosen last, if the chapter is the one that was opened last. */
export const lastLesson = (course: Id, chapter: Id): Id | undefined =>
  entries.value.find(isOf(course, chapter))?.item?.id

/** Keeps the lesson, where the course's catalogue has led to its chapter. */
export function rememberLesson(course: Id, chapter: Id, item: LessonItem): void {
  entries.change(list => {
    for (const entry of list.filter(isOf(course, chapter))) entry.item = item
  })
}
