import { shallowReactive } from 'vue'
import { isDone } from '@/request'
import { changed } from '@/store/changes'
import { atWork } from '@/ui/atWork'
import { toggleBooking } from './requests'
import type { LiveItem } from './types'

/** What came of bookings since their records came: a fresh list may take its time, or get lost. */
const outcomes = shallowReactive(new WeakMap<LiveItem, boolean>())

export const isBooked = (live: LiveItem): boolean => outcomes.get(live) ?? live.appointment === 1

/** The reply turns "立即预约" into "取消预约" under the finger: so soon a tap still means what stood there before. */
const reading = 800
let readAt = 0

/** Books a live class, or gives it back when it was booked. Answers which of it was done, if any. */
export const bookLive = atWork(async (live: LiveItem): Promise<'booked' | 'returned' | undefined> => {
  if (performance.now() < readAt) return undefined
  const reply = await toggleBooking(live.id)
  if (!isDone(reply)) return undefined
  readAt = performance.now() + reading
  const isNew = reply.msg === '预约成功'
  outcomes.set(live, isNew)
  changed('lives')
  return isNew ? 'booked' : 'returned'
})
