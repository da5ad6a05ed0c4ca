import { beforeEach, expect, test, vi } from 'vitest'
import * as overlays from '@/phone/overlays'
import { bookLive, isBooked } from './booking'
import * as requests from './requests'
import type { LiveItem } from './types'

vi.mock('./requests')
const toast = vi.spyOn(overlays, 'toast')

/** What the service knows of the class, and what gets lost on the way to it or back. */
let isBookedThere: boolean
let lost: ('tap' | 'reply' | 'list')[]
let live: LiveItem
const gets = (what: (typeof lost)[number]) => {
  if (lost[0] !== what) return true
  lost.shift()
  return false
}
vi.mocked(requests.toggleBooking).mockImplementation(async () => {
  if (!gets('tap')) return undefined
  isBookedThere = !isBookedThere
  const msg = isBookedThere ? '预约成功' : '已取消预约'
  return gets('reply') ? { code: 1, msg, data: null } : undefined
})
vi.mocked(requests.lives).mockImplementation(async () =>
  gets('list') ? { list: [{ id: 2, appointment: Number(isBookedThere) } as LiveItem] } : undefined,
)

let now = 0
vi.spyOn(performance, 'now').mockImplementation(() => (now += 1000))
beforeEach(() => {
  isBookedThere = false
  live = { id: 2, appointment: 0 } as LiveItem
  toast.mockClear()
})

test.for<[what: string, lost: ('tap' | 'reply' | 'list')[], taps: (string | undefined)[], told: number]>([
  ['nothing', [], ['booked', 'returned', 'booked'], 0],
  ['the reply', ['reply'], ['booked', 'returned'], 0],
  ['the tap itself', ['tap'], [undefined, 'booked'], 1],
  ['the reply and the list', ['reply', 'list'], [undefined, 'booked', 'returned'], 1],
  ['the reply and two lists', ['reply', 'list', 'list'], [undefined, 'booked', 'returned'], 1],
  ['the tap and the list', ['tap', 'list'], [undefined, 'booked', 'returned'], 1],
])('no tap undoes the one before when %s gets lost', async ([, missing, taps, told]) => {
  lost = missing
  for (const outcome of taps) {
    expect(await bookLive(live)).toBe(outcome)
    expect(isBooked(live)).toBe(outcome ? isBookedThere : live.appointment === 1)
  }
  expect(toast).toHaveBeenCalledTimes(told)
})

test('what another phone has booked meanwhile stays booked', async () => {
  lost = []
  isBookedThere = true
  expect(await bookLive(live)).toBe('booked')
  expect(isBookedThere).toBe(true)
})
