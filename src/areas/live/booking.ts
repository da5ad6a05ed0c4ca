import { shallowReactive } from 'vue'
import { failed, isDone, type ReplyEnvelope } from '@/request'
import { changed } from '@/store/changes'
import { session } from '@/store/session'
import { atWork } from '@/ui/atWork'
import { lives, toggleBooking } from './requests'
import type { LiveItem } from './types'

/** Whether a class was booked or given back since the list was loaded: a fresh list may take its time, or get lost. */
const outcomes = shallowReactive(new WeakMap<LiveItem, boolean>())

export const isBooked = (live: LiveItem): boolean => outcomes.get(live) ?? live.appointment === 1

/**
 * The reply turns "立即预约" into "取消预约" under the finger, and may move another class there. Until that can have been
 * read, the only tap that is surely meant is one that books another class.
 */
const readingMs = 800
let last = { id: 0, readAt: 0 }
const isMeant = (live: LiveItem) =>
  performance.now() >= last.readAt || (live.id !== last.id && !isBooked(live))

type Outcome = 'booked' | 'returned'

function settle(live: LiveItem, isNow: boolean): Outcome {
  last = { id: live.id, readAt: performance.now() + readingMs }
  outcomes.set(live, isNow)
  changed('lives')
  return isNow ? 'booked' : 'returned'
}

/** Classes whose last tap got no reply. The service may have done it all the same, and one more tap would undo it. */
const unsure = new WeakSet<LiveItem>()

/** Looks whether it has; without an answer, the class stays unsure. */
async function hasArrived(live: LiveItem): Promise<boolean> {
  const reply = await lives(session.user?.basic_type)
  if (failed(reply)) return false
  unsure.delete(live)
  const now = reply?.list.find(({ id }) => id === live.id)
  return now !== undefined && isBooked(now) !== isBooked(live)
}

/** Only words that say the opposite tell of a tap on another phone: others may have been changed by an editor. */
const saysBooked = ({ msg }: ReplyEnvelope, wanted: boolean) =>
  msg === '预约成功' || (wanted && !/取消/.test(msg))

/** Books a live class, or gives it back when it was booked. Answers which of it was done, if any. */
export const bookLive = atWork(async (live: LiveItem): Promise<Outcome | undefined> => {
  if (!isMeant(live)) return undefined
  if (unsure.has(live) && (await hasArrived(live))) return settle(live, !isBooked(live))
  const wanted = !isBooked(live)
  const reply = unsure.has(live) ? undefined : await toggleBooking(live.id)
  if (!failed(reply)) {
    const isNow = saysBooked(reply, wanted)
    // Another phone had done it already, and this tap has undone it.
    const again = isNow === wanted ? undefined : await toggleBooking(live.id)
    return settle(live, failed(again) ? isNow : saysBooked(again, wanted))
  }
  if (reply?.msg) return undefined // the service has said why

  unsure.add(live)
  if (await hasArrived(live)) return settle(live, !isBooked(live))
  isDone(reply)
  return undefined
})
