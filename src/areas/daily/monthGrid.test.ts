import { expect, test } from 'vitest'
import { monthGrid } from './monthGrid'

test.each([
  ['four weeks exactly', 2026, 2, 4, 5, '2026-02-01', '2026-02-28'],
  ['five weeks', 2026, 3, 5, 6, '2026-03-01', '2026-04-04'],
  ['six weeks', 2026, 8, 6, 6, '2026-07-26', '2026-09-05'],
  ['filled up from the year before', 2027, 1, 6, 6, '2026-12-27', '2027-02-06'],
  ['filled up from the year after', 2026, 12, 5, 6, '2026-11-29', '2027-01-02'],
])('a month of %s', (_, year, month, weeks, withSpare, first, last) => {
  const grid = monthGrid({ year, month })
  expect([grid.length, grid[0]![0]!.date, grid.at(-1)![6]!.date]).toEqual([weeks, first, last])
  expect(monthGrid({ year, month }, { spare: true })).toHaveLength(withSpare)
  const own = grid.flat().filter(({ isOwn }) => isOwn)
  expect(own.map(({ day }) => day)).toEqual(own.map((_, index) => index + 1))
  expect(own).toHaveLength(new Date(year, month, 0).getDate())
})
