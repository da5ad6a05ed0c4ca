import { api, cm } from '@/request'
import type { ChapterReply } from '../types'

const postWhole = { type: 'post', isAllres: true } as const

/** A question bank's chapters, and how the locked ones can be opened. */
export function unlockChapters(id: number) {
  return cm<ChapterReply>(api.thirdUnlockChapter, { id })
}

export function unlockByReview(id: number | null) {
  return cm(api.unlockEvaluate, { id }, postWhole)
}

export function unlockByCode(id: number, code_no: string) {
  return cm(api.unlockCode, { id, code_no }, postWhole)
}

export function classInfo(id: number) {
  return cm<{ info: { name: string } }>(api.thirdClassesInfo, { id })
}
