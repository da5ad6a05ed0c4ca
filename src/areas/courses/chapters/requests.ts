import { api, cm, post } from '@/request'
import type { Activity, ChapterReply } from '../types'

const whole = { isAllres: true } as const

/** A question bank's chapters, and how the locked ones can be opened. */
export function unlockChapters(id: number) {
  return cm<ChapterReply>(api.thirdUnlockChapter, { id })
}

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
  return cm<{ info: { name: string } }>(api.thirdClassesInfo, { id })
}
