import { expect, test } from 'vitest'
import type { LiveItem } from '../types'
import { boxes, seenOf, timeUntil } from './boxes'

test.each([
  ['on air, owned and booked', { live_status: 1, buy_status: 1, appointment: 1 }, ['直播中', '已预约']],
  ['on air, open to everybody', { live_status: 1 }, []],
  ['upcoming and owned', { live_status: 0, buy_status: 1 }, ['直播预告']],
  ['over, and once booked', { live_status: 3, appointment: 1 }, ['已预约']],
])('a class that is %s stands where the person looks for it', (_, live, titles) => {
  expect(boxes.filter(({ holds }) => holds(live as LiveItem)).map(({ title }) => title)).toEqual(titles)
})

test.each([
  [0, '0.00', '未观看'],
  [155, '50.00', '未看完'],
  [310, '100.00', '已看完'],
  [341, '110.00', undefined],
])('a recording seen for %i of 310 seconds', (view_max_length, rate, words) => {
  expect(seenOf({ view_max_length, bind_video_length: 310 } as LiveItem)).toEqual({ rate, words })
})

test('the time until a class is told in hours, however many', () => {
  const now = Date.UTC(2026, 2, 17)
  const inSeconds = (left: number) => timeUntil(now / 1000 + left, now)
  expect([101 * 3600, 5 * 3600 + 190, 0, -1].map(inSeconds)).toEqual([
    '101:00:00',
    '05:03:10',
    '00:00:00',
    undefined,
  ])
})
