import { storedRecord } from '@/phone/storage'
import type { EbookChapter } from './types'

/** Where an e-book was opened last. */
interface LastRead {
  course_id: number
  chapter: EbookChapter
  /** The chapter in that folder. */
  chapterLastId?: number
}

const books = storedRecord<LastRead[]>('book', () => [])
const lastOf = (course_id: number) => books.value.find(book => book.course_id === course_id)

/** The place of an e-book to go on at: in its catalogue, or in the folder that is asked for. */
export function lastRead(course_id: number, folderId?: number): number | undefined {
  const last = lastOf(course_id)
  if (folderId === undefined) return last?.chapter.id
  return last?.chapter.id === folderId ? last.chapterLastId : undefined
}

export function markRead(course_id: number, chapter: EbookChapter, folderId?: number): void {
  books.change(all => {
    const last = all.find(book => book.course_id === course_id)
    if (folderId === undefined) {
      if (last) last.chapter = chapter
      else all.push({ course_id, chapter })
    } else if (last?.chapter.id === folderId) last.chapterLastId = chapter.id
  })
}
