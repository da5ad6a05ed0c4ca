import type { ChapterRow, CourseRow } from '@/ui/recordTree'
import type { CollectionGroup, CoursesReply } from '@/areas/practice/folder/requests'
import { get, post, Refuse, type Call } from '../../core'
import { allCourses, collections, courseById, type Chapter, type Course } from '../courses/banks'
import { bookNames, chapterOf, idsIn, ownBooks, recordOf, wordOf, type Book } from '../question/records'

const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0)
const isUsed = ({ total_num }: { total_num: number }) => total_num > 0

/** Counts questions by chapter; a parent has those of its sub-chapters. */
export function counter(ids: number[]): (chapter: Chapter) => number {
  const numbers = new Map<number, number>()
  for (const chapter of ids.map(chapterOf)) numbers.set(chapter, (numbers.get(chapter) ?? 0) + 1)
  const count = ({ id, children }: Chapter): number => (numbers.get(id) ?? 0) + sum(children.map(count))
  return count
}

const countIn = (call: Call, book: Book) => counter(idsIn(call, book, call.number('year')))

export function coursesIn(call: Call, book: Book): CoursesReply {
  const count = countIn(call, book)
  const row = ({ id, title, chapters }: Course): CourseRow => {
    return { id, title, total_num: sum(chapters.map(count)) }
  }
  const list = allCourses.map(row).filter(isUsed)
  return { list, info: { total_num: sum(list.map(({ total_num }) => total_num)) } }
}

export function chaptersIn(call: Call, book: Book): { list: ChapterRow[] } {
  const course = courseById(call.required('course_id'))
  if (!course) throw new Refuse('课程不存在')
  const count = countIn(call, book)
  const row = (chapter: Chapter): ChapterRow => {
    const { id, name, children } = chapter
    return { id, name, total_num: count(chapter), children: children.map(row).filter(isUsed) }
  }
  return { list: course.chapters.map(row).filter(isUsed) }
}

for (const book of bookNames) {
  get('third', `record/${book === 'wrong' ? 'index' : book}`, call => coursesIn(call, book))
  get('third', `record/${book}_chapter`, call => chaptersIn(call, book))
  /** Takes the questions of whole chapters out of the book. */
  post('third', `record/del_${wordOf(book)}_record_batch`, call => {
    const chapters = new Set(call.list('chapter_ids').map(Number))
    if (!chapters.size) throw new Refuse('请选择章节')
    const year = call.number('year')
    for (const id of idsIn(call, book, year))
      if (chapters.has(chapterOf(id))) ownBooks[book].takeOut(recordOf(call, id), year)
  })
}

const covers: Record<number, string> = { 901: 'question-heart', 902: 'question-injection' }

get('third', 'index/refine', (): { lists: CollectionGroup[] } => {
  const items = collections.map(({ id, title }) => {
    return { id, title, cover_img: `/service/media/${covers[id]}.png` }
  })
  return { lists: [{ name: '图片题精选', items }] }
})
