import { isDone } from '@/request'
import { changed } from '@/store/changes'
import { atWork } from '@/ui/atWork'
import { toggleBooking } from './requests'
import type { LiveItem } from './types'

/** The reply turns "立即预约" into "取消预约" under the finger: so soon a tap still means what stood there before. */
const reading = 800
let readAt = 0

/** Books a live class, or gives it back when it was booked. Answers which of it was done, if any. */
export const bookLive = atWork(async ({ id }: LiveItem): Promise<'booked' | 'returned' | undefined> => {
  if (performance.now() < readAt) return undefined
  const reply = await toggleBooking(id)
  if (!isDone(reply)) return undefined
  readAt = performance.now() + reading
  changed('lives')
  return reply.msg === '预约成功' ? 'booked' : 'returned'
})
