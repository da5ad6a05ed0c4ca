import { hasChildren } from '@/ui/recordTree'
import type { CourseChapter } from '../types'

export type TapResult =
  /** Its sub-chapters are shown or hidden. */
  | 'fold'
  | 'login'
  /** The ways to unlock it are offered. */
  | 'unlock'
  | 'empty'
  | 'questionCard'

/** What a tap on a chapter leads to. Empty sub-chapters open all the same. */
export function resultOfTap(chapter: CourseChapter, isChild: boolean, signedIn: boolean): TapResult {
  if (!isChild && hasChildren(chapter)) return 'fold'
  if (!signedIn) return 'login'
  if (chapter.buy_status === 0) return 'unlock'
  return isChild || chapter.exam_num ? 'questionCard' : 'empty'
}
