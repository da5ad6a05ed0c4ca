import { perWorld, Refuse, type Call } from '../../core'
import { accountOfToken } from '../account/accounts'
import { hasOpened, rightTo, type Right } from '../shop/ownership'
import { films, lessonOf, videoCourse, type Chapter, type Lesson, type VideoCourse } from './courses'

/** How far somebody is in a lesson, in seconds. */
interface Studied {
  view_length: number
  view_max: number
}

/** The sample student has begun with the first course of their class, and stopped in its third lesson. */
const begun: [lesson: number, seconds: number][] = [
  [1102811, 310],
  [1102812, 20],
  [1102813, 140],
]
const records = perWorld(
  () =>
    new Map<string, Studied>(
      begun.map(([id, seconds]) => [`1001 ${id}`, { view_length: seconds % 310, view_max: seconds }]),
    ),
)

const keyOf = (call: Call, { id }: Lesson) => `${accountOfToken(call.world, call.token)?.id} ${id}`

export function studied(call: Call, lesson: Lesson): Studied {
  return records(call.world).get(keyOf(call, lesson)) ?? { view_length: 0, view_max: 0 }
}

/** Keeps where somebody has stopped. After the end, the film begins anew the next time. */
export function study(call: Call, lesson: Lesson, seconds: number): void {
  const { length } = films[lesson.film]
  const view_max = Math.min(length, Math.max(studied(call, lesson).view_max, seconds))
  records(call.world).set(keyOf(call, lesson), {
    view_length: seconds >= length ? 0 : Math.max(0, seconds),
    view_max,
  })
}

export const rateOf = (call: Call, lesson: Lesson) =>
  Math.round((studied(call, lesson).view_max / films[lesson.film].length) * 10_000) / 100

export const isOpen = (call: Call, { id, course_id, trial }: Lesson) =>
  trial === undefined || hasOpened(call, 'course', course_id) || hasOpened(call, 'lesson', id)

/** The right to the first lesson that was bought alone, if there is one: it tells how long the lessons are valid. */
export function rightToLessons(call: Call, course: number): Right | undefined {
  const lessons = videoCourse(course)?.chapters.flatMap(chapter => chapter.lessons) ?? []
  return lessons.map(({ id }) => rightTo(call, 'lesson', id)).find(right => right?.how === 'bought')
}

/** How far somebody is in all lessons of a chapter, in per cent. */
export function chapterRate(call: Call, { lessons }: Chapter): number {
  const sum = lessons.reduce((total, lesson) => total + rateOf(call, lesson), 0)
  return lessons.length ? Math.round((sum / lessons.length) * 100) / 100 : 0
}

export const isChapterOpen = (call: Call, { lessons }: Pick<Chapter, 'lessons'>) =>
  lessons.every(lesson => isOpen(call, lesson))

export function requiredChapter(call: Call, { chapters }: VideoCourse): Chapter {
  const chapter = chapters.find(({ id }) => id === Number(call.required('chapter_id')))
  if (!chapter) throw new Refuse('章节不存在或已下架')
  return chapter
}

export function requiredLesson(call: Call, name = 'chapter_id'): Lesson {
  const lesson = lessonOf(Number(call.required(name)))
  if (!lesson) throw new Refuse('课程不存在或已下架')
  return lesson
}

/** How many questions of lessons' quizzes were answered. */
const quizzes = perWorld(() => new Map<string, number>())

export const answered = (call: Call, lesson: Lesson) => quizzes(call.world).get(keyOf(call, lesson)) ?? 0

export function countQuiz(call: Call, answers: number): void {
  const lesson = lessonOf(call.number('chapter_id'))
  if (lesson) quizzes(call.world).set(keyOf(call, lesson), answers)
}
