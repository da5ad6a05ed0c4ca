import type { ChapterItem, ChaptersReply } from '@/areas/older-practice/types'
import { get, Refuse, type Call } from '../../core'
import { soldCourse } from '../courses/catalogue'
import { isUnlocked } from '../courses/unlocking'
import { chapterById, courseById, requiredChapter, total, type Chapter, type Course } from '../courses/banks'
import { questionById } from '../question/bank'
import { answersGiven, chapterOf } from '../question/records'
import { isRight, percent, resultsOf } from '../question/results'

interface Tally {
  done: number
  right: number
}

type Part = Pick<Chapter, 'id' | 'children'>

/** Counts answers by chapter; a parent has those of its sub-chapters. */
function tallies(answers: Iterable<readonly [number, string]>): (chapter: Part) => Tally {
  const known = new Map<number, Tally>()
  for (const [id, answer] of answers) {
    const question = answer && questionById(id)
    if (!question) continue
    const tally = known.get(chapterOf(id)) ?? { done: 0, right: 0 }
    tally.done++
    if (isRight(question, answer)) tally.right++
    known.set(chapterOf(id), tally)
  }
  return function count({ id, children }: Part): Tally {
    if (!children.length) return known.get(id) ?? { done: 0, right: 0 }
    const parts = children.map(count)
    return { done: total(parts, ({ done }) => done), right: total(parts, ({ right }) => right) }
  }
}

const examsOf = (call: Call) =>
  resultsOf(call).filter(({ book, kind }) => book === 'exam' && kind === 'examination')

/** Tells what the caller has done of a chapter, practising and in exams. */
export function workOf(call: Call) {
  const practised = tallies(answersGiven(call, 'exam'))
  const examined = tallies(new Map(examsOf(call).flatMap(({ answers }) => [...answers])))
  return (chapter: Part) => {
    const [exercise, exam] = [practised(chapter), examined(chapter)]
    return {
      exercise_num: exercise.done,
      exercise_rate: percent(exercise.right, exercise.done),
      done_num: exam.done,
      done_rate: percent(exam.right, exam.done),
    }
  }
}

/** The rows of some chapters, with what the caller has done of each. */
function rowsOf(call: Call, { sections = [] }: Pick<Course, 'sections'>, chapters: Chapter[]): ChapterItem[] {
  const work = workOf(call)
  const sectionAt = (place: number) => {
    let end = 0
    return sections.findIndex(([, chapters]) => place < (end += chapters))
  }
  return chapters.map((chapter, place) => {
    const { id, name, exam_num, children, isEnglish } = chapter
    const done = work(chapter)
    return {
      id,
      name,
      node_type: children.length ? 1 : 2,
      lock_status: isUnlocked(call, chapter) ? 1 : 0,
      exam_num,
      ...done,
      progress_rate: percent(done.exercise_num, exam_num),
      category_type: isEnglish ? 1 : 0,
      section_no: sectionAt(place) + 1,
      section_name: sections[sectionAt(place)]?.[0] ?? '',
    }
  })
}

/** The chapter that was handed in last, and the chapter of the upper level in which it stands. */
function lastChapters(call: Call, { id, chapters }: Pick<Course, 'id' | 'chapters'>) {
  const worked = resultsOf(call).findLast(
    ({ book, chapter_id }) => book === 'exam' && chapterById(chapter_id)?.course_id === id,
  )
  const holds = (chapter: Chapter): boolean =>
    chapter.id === worked?.chapter_id || chapter.children.some(holds)
  const upper = chapters.find(holds)
  const first = chapters[0]?.children[0] ?? chapters[0]
  return { last_id: upper?.id ?? 0, chapter_id: worked?.chapter_id ?? first?.id ?? 0 }
}

/** A bank that is sold, and has no chapters yet. */
function stillEmpty(id: string): Omit<Course, 'subject_id' | 'basic_type' | 'unlock'> | undefined {
  const sold = soldCourse(Number(id))
  return sold && { id: sold.id, title: sold.title, chapters: [] }
}

export function bankReply(call: Call, id: string, parent?: Chapter): ChaptersReply {
  const course = courseById(id) ?? stillEmpty(id)
  if (!course) throw new Refuse('题库不存在')
  const { title, type = 1 } = course
  return {
    info: { id: course.id, title, type, ...lastChapters(call, course) },
    // Only the upper level has sections.
    lists: parent
      ? rowsOf(call, { ...course, sections: [] }, parent.children)
      : rowsOf(call, course, course.chapters),
  }
}

get('index', 'course/chapter_exam', call => bankReply(call, call.required('id')))
get('index', 'course/chapter_exam_child', call =>
  bankReply(call, call.required('course_id'), requiredChapter(call)),
)

get('index', 'exam/get_chapter_exam_id', call => {
  const chapter = requiredChapter(call)
  return { exam_id: examsOf(call).findLast(({ chapter_id }) => chapter_id === chapter.id)?.id ?? 0 }
})
