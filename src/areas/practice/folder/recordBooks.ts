import type { Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import { books } from '../books'

/** One of the person's books, as it is browsed by course and chapter. */
export interface RecordBook {
  /** Its tab in the folder. */
  name: string
  /** Opens a chapter of the book. */
  card: Route
  courses: Endpoint
  chapters: Endpoint
  /** Takes the questions of whole chapters out of the book. */
  remove?: Endpoint
  /** The book of each year is one of its own. */
  byYear?: boolean
  count: (total: number) => string
}

const wrong: RecordBook = {
  name: '错题',
  card: books.wrong.card.route,
  courses: api.thirdRecord,
  chapters: api.thirdRecordWrongChapter,
  remove: api.recordDel_error_record_batch,
  byYear: true,
  count: total => `错${total}题`,
}
const collected: RecordBook = {
  name: '收藏',
  card: books.collected.card.route,
  courses: api.thirdRecordCollect,
  chapters: api.thirdRecordCollectChapter,
  remove: api.recordDel_collect_record_batch,
  count: total => `${total}道`,
}
const mastered: RecordBook = {
  name: '掌握',
  card: books.mastered.card.route,
  courses: api.thirdRecordGrasp,
  chapters: api.thirdRecordGraspChapter,
  remove: api.recordDel_grasp_record_batch,
  count: total => `${total}道`,
}
export const noted: RecordBook = {
  name: '笔记',
  card: books.noted.card.route,
  courses: api.thirdRecordNote,
  chapters: api.thirdRecordNoteChapter,
  count: total => `${total}篇`,
}

/** Whoever opens the folder names a book by its place here. */
export const recordBooks = [wrong, collected, mastered, noted]
/** Notes have a page of their own. */
export const folderTabs = [wrong, collected, mastered]
