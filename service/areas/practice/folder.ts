import type { ChapterRow, CourseRow } from '@/ui/recordTree'
import type { CollectionGroup, CoursesReply } from '@/areas/practice/folder/requests'
import { get, post, Refuse, type Call } from '../../core'
import { allCourses, collections, courseById, type Chapter, type Course } from '../courses/banks'
import { chapterOf, idsIn, recordOf, type Book, type QuestionRecord } from '../question/records'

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

for (const [book, courses, chapters] of [
  ['wrong', 'index', 'wrong_chapter'],
  ['collect', 'collect', 'collect_chapter'],
  ['grasp', 'grasp', 'grasp_chapter'],
  ['note', 'note', 'note_chapter'],
] as const) {
  get('third', `record/${courses}`, call => coursesIn(call, book))
  get('third', `record/${chapters}`, call => chaptersIn(call, book))
}

/** Takes the questions of whole chapters out of a book. */
function removal(book: Book, takeOut: (record: QuestionRecord, call: Call) => unknown) {
  return (call: Call): void => {
    const chapters = new Set(call.list('chapter_ids').map(Number))
    if (!chapters.size) throw new Refuse('请选择章节')
    for (const id of idsIn(call, book, call.number('year')))
      if (chapters.has(chapterOf(id))) takeOut(recordOf(call, id), call)
  }
}
const removeWrong = removal('wrong', ({ wrongIn }, call) => wrongIn.delete(call.number('year')))
post('third', 'record/del_error_record_batch', removeWrong)
const removeCollected = removal('collect', record => (record.collected = false))
post('third', 'record/del_collect_record_batch', removeCollected)
const removeMastered = removal('grasp', record => (record.mastered = false))
post('third', 'record/del_grasp_record_batch', removeMastered)

const covers: Record<number, string> = { 901: 'question-heart', 902: 'question-injection' }

get('third', 'index/refine', (): { lists: CollectionGroup[] } => {
  const items = collections.map(({ id, title }) => {
    return { id, title, cover_img: `/service/media/${covers[id]}.png` }
  })
  return { lists: [{ name: '图片题精选', items }] }
})
