import { formatS } from '@/utils/dates'
import { isBooked } from '../booking'
import type { LiveItem } from '../types'

const isMine = (live: LiveItem) => live.buy_status === 1 || isBooked(live)

/** What a person has to do with live classes, in the order of the boxes. A class may stand in two of them. */
export const boxes: readonly {
  title: string
  empty: string
  holds: (live: LiveItem) => boolean
  /** A row for each class, with what there is to say about it. */
  rows?: boolean
}[] = [
  { title: '直播中', empty: '暂无直播', holds: live => isMine(live) && live.live_status === 1 },
  { title: '直播预告', empty: '暂无直播', holds: live => isMine(live) && live.live_status === 0 },
  { title: '已预约', empty: '暂无预约', holds: isBooked, rows: true },
  // The service has a list of its own for these.
  { title: '直播回放', empty: '暂无回放', holds: () => false, rows: true },
]
export const upcoming = 1
export const replays = 3

/** How much of a recording was seen. The service may tell of more than the whole, which has no word. */
export function seenOf({ view_max_length = 0, bind_video_length = 0 }: LiveItem) {
  const rate = bind_video_length ? (100 * view_max_length) / bind_video_length : 0
  const words = rate === 0 ? '未观看' : rate < 100 ? '未看完' : rate === 100 ? '已看完' : undefined
  return { rate: rate.toFixed(2), words }
}

/** "hh:mm:ss" until a moment, given in seconds; nothing when it is over. */
export function timeUntil(moment: number, now: number): string | undefined {
  const left = moment * 1000 - now
  return left < 0 ? undefined : formatS(left / 1000)
}
