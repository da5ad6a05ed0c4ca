import type { LessonItem } from '../types'

export type Badge = 'trial' | 'locked' | 'price' | 'playing'

interface Situation {
  isCurrent: boolean
  isPlaying: boolean
  /** Lessons are sold one by one. */
  isSingle: boolean
  /** An account from the short-video channel that has not bought the course. */
  isFromChannel: boolean
}

/** What stands at the end of a lesson's row. */
export function badgesOf({ try_num, lock_status }: LessonItem, now: Situation): Badge[] {
  const plays = now.isCurrent && now.isPlaying
  const isClosed = !try_num && (now.isFromChannel || lock_status === 0)
  const isPriced = now.isSingle && !now.isFromChannel
  const badges: Record<Badge, boolean> = {
    trial: try_num > 0 && !plays,
    locked: isClosed && !isPriced,
    price: isClosed && isPriced,
    playing: plays && lock_status === 1,
  }
  return (Object.keys(badges) as Badge[]).filter(badge => badges[badge])
}

/** The part that was seen, in percent. */
export const seenRate = ({ view_max = 0, video_length }: LessonItem) =>
  (video_length ? Math.min(100, (100 * view_max) / video_length) : 0).toFixed(2)
