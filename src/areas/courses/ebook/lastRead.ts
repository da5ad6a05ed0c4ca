import { lastPlaces } from '@/store/lastPlaces'
import type { EbookChapter } from './types'

const places = lastPlaces<EbookChapter, 'chapterLastId', number>('book', 'chapterLastId')

/** The place of an e-book to go on at: in its catalogue, or in the folder that is asked for. */
export const lastRead = (book: number, folder?: number): number | undefined =>
  folder === undefined ? places.chapter(book) : places.within(book, folder)

export function markRead(book: number, chapter: EbookChapter, folder?: number): void {
  if (folder === undefined) places.keepChapter(book, chapter)
  else places.keepWithin(book, folder, chapter.id)
}
