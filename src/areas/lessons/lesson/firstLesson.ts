import type { LessonItem } from '../types'

/** The lesson that a chapter opens with: the one that was asked for, the one that was left last, or the first. */
export function firstLesson(
  lessons: readonly LessonItem[],
  asked: number | undefined,
  left: number | undefined,
): { lesson: LessonItem; wasLeft: boolean } | undefined {
  const [first] = lessons
  if (!first) return undefined
  if (asked) return { lesson: lessons.find(({ id }) => id === asked) ?? first, wasLeft: false }
  const known = lessons.find(({ id }) => id === left)
  return { lesson: known ?? first, wasLeft: known !== undefined }
}
