import { expect, test } from 'vitest'
import { useCourseList } from './useCourseList'

test('a row that comes again is left out, and a list that only repeats itself ends', async () => {
  const pages = [[1, 2], [2, 3], [2, 3], [4]]
  const list = useCourseList(async page => ({ rows: pages[page - 1]!.map(id => ({ id })), more: 1 }))
  for (let asked = 0; asked < pages.length; asked++) await list.more()
  expect(list.rows.value.map(({ id }) => id)).toEqual([1, 2, 3])
  expect(list.state.value).toBe('ended')
})
