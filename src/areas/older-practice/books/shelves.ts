import { navigateTo, type QueryInput, type Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import type { Mode } from '../modes'

/** One of the person's books of the first generation. */
export interface OlderBook {
  name: '错题' | '笔记' | '收藏'
  /** As the service numbers them. */
  type: 1 | 2 | 3
  courses: Endpoint
  chapters: Endpoint
}

/** What was tapped: a chapter or section, or a summary of questions from all courses, which alone has a type. */
export interface Tapped {
  name: string
  course_id: number
  chapter_id: number
  type: number
}

/** The books that one page shows, and what can be done with their rows. */
export interface Shelf {
  books: readonly OlderBook[]
  /** The wrong questions of each year are a book of their own. */
  byYear?: boolean
  /** Rows tell how many questions are done, not only how many there are. */
  countsDone?: boolean
  modes(book: OlderBook, row: Tapped, year: number): Mode[]
}

const opening = (name: '错题重做' | '查看错题', route: Route, query: QueryInput): Mode => {
  return { name, icon: '/static/topic_list/analysis/cuo.png', start: () => void navigateTo(route, query) }
}

/** The summaries of notes and of collected questions: they can be answered again, but not looked through. */
const redone = [4, 5]

export const older: Shelf = {
  books: [
    { name: '错题', type: 1, courses: api.recordIndex, chapters: api.recordCrong_chapter },
    { name: '笔记', type: 2, courses: api.recordNote, chapters: api.recordNote_chapter },
    { name: '收藏', type: 3, courses: api.recordCollect, chapters: api.recordCollect_chapter },
  ],
  byYear: true,
  modes({ name: title, type: showType }, { name: titles, course_id, chapter_id, type }, year) {
    const row = { course_id, chapter_id, title, titles, type }
    if (redone.includes(type))
      return [opening('错题重做', 'pages1/errQuestion/errRedo', { ...row, showType })]
    const query = { ...row, typeindex: showType, showType, year }
    const redo = opening('错题重做', 'pages1/errQuestion/errRedo', query)
    if (!type && showType !== 1) return [redo]
    return [redo, opening('查看错题', 'pages1/errQuestion/lookErr', query)]
  },
}

export const oldest: Shelf = {
  books: older.books.map(book => ({ ...book, courses: api.recordIndex, chapters: api.recordChapter })),
  countsDone: true,
  modes({ type: bookType }, { name, course_id, chapter_id, type }) {
    const showType = bookType - 1
    const review = (query: QueryInput) => opening('错题重做', 'pages/notes/test_list/test_list', query)
    if (type) return [review({ type, showType, title: name })]
    const chapter = { course_id, chapter_id, title: name }
    const redo = review({ ...chapter, showType })
    if (showType) return [redo]
    const look = { ...chapter, titles: name, type: 0, showType: bookType }
    return [redo, opening('查看错题', 'pages1/errQuestion/lookErr', look)]
  },
}

export const shelves = {
  'pages1/errQuestion/errQuestion': older,
  'pages/notes/notes': oldest,
} satisfies Partial<Record<Route, Shelf>>
