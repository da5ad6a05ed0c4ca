import { expect, test } from 'vitest'
import { dayLook, monthBefore, startOf } from './checkInDays'

const today = '2027-01-10'
const joined = startOf('2026-03-05') + 3600

test.each([
  ['2027-01-10', true, 'today'],
  ['2027-01-11', true, undefined],
  ['2027-01-09', false, 'missed'],
  ['2026-12-10', true, 'signed'],
  // The day of joining itself, and the one after it.
  ['2026-03-05', false, undefined],
  ['2026-03-06', false, 'missed'],
])('%s, checked in: %s, looks %s', (date, isSigned, look) => {
  expect(dayLook(date, today, joined, isSigned)).toBe(look)
})

test('months go back to October 2020 and never ahead', () => {
  const now = { year: 2027, month: 1 }
  expect(monthBefore(now, 1)).toEqual({ year: 2026, month: 12 })
  expect(monthBefore(now, 75)).toEqual({ year: 2020, month: 10 })
  expect([monthBefore(now, 76), monthBefore(now, -1)]).toEqual([undefined, undefined])
})
