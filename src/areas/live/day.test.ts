import { afterEach, expect, test, vi } from 'vitest'
import { liveDay } from './day'
import type { LiveItem } from './types'

afterEach(() => vi.useRealTimers())

test.each([
  ['2026-03-16T23:59:59', '3月16日'],
  ['2026-03-17T00:00:00', '今日'],
  ['2026-03-17T23:30:00', '今日'],
  ['2026-03-18T00:10:00', '明日'],
  ['2026-03-19T00:00:00', '3月19日'],
])('a class at %s is dated %s on 17 March', (start, text) => {
  vi.useFakeTimers({ now: new Date('2026-03-17T22:00:00') })
  const date_start_timestamp = new Date(start).getTime() / 1000
  const live_day = `3月${Number(start.slice(8, 10))}日`
  expect(liveDay({ date_start_timestamp, live_day } as LiveItem)).toBe(text)
})
