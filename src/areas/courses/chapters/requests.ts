import { api, cm, post, quietly } from '@/request'
import { isThere } from '@/store/sendOnce'
import type { Activity, ChapterReply, CourseChapter } from '../types'

const whole = { isAllres: true } as const

/** A question bank's chapters, and how the locked ones can be opened. */
export function unlockChapters(id: number) {
  return cm<ChapterReply>(api.thirdUnlockChapter, { id })
}

/** For `sendOnce`: whether the person can open the chapter by now. */
export const hasUnlocked = ({ id, course_id }: CourseChapter) =>
  isThere(
    () => unlockChapters(course_id),
    ({ lists }) => isOpen(lists, id),
  )

const isOpen = (chapters: readonly CourseChapter[], wanted: number): boolean =>
  chapters.some(({ id, buy_status, children }) =>
    id === wanted ? buy_status !== 0 : isOpen(children ?? [], wanted),
  )

export function unlockByReview(id: number | null) {
  return post(api.unlockEvaluate, { id }, whole)
}

export function unlockByCode(id: number, code_no: string) {
  return post(api.unlockCode, { id, code_no }, whole)
}

export function activity(activity_id: number | string) {
  return cm<{ info: Activity }>(api.unlockActivity, { activity_id })
}

export function classInfo(id: number) {
  return cm<{ info: { name: string } }>(api.thirdClassesInfo, { id }, quietly)
}
