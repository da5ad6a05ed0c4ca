import { expect, test } from 'vitest'
import type { QuestionItem } from '@/areas/question'
import { bookEntries } from './entries'

/** A service with so many questions, ten on a page. */
function bookOf(count: number) {
  const ids = Array.from({ length: count }, (_, n) => n + 1)
  const asked: number[] = []
  const entries = bookEntries(page => {
    asked.push(page)
    const lists = ids.slice((page - 1) * 10, page * 10).map(id => ({ id }) as QuestionItem)
    return Promise.resolve({ lists, more: ids.length > page * 10 ? 1 : 0, total_num: ids.length })
  }, 10)
  const next = async () => ((await entries.next()) as QuestionItem[]).map(({ id }) => id)
  return { ids, asked, entries, next }
}

test('no question is missed and none comes twice, however many are taken out on the way', async () => {
  const { ids, asked, entries, next } = bookOf(25)
  const loaded = await next()
  ids.splice(2, 3)
  for (let taken = 0; taken < 3; taken++) entries.left()
  loaded.push(...(await next()), ...(await next()), ...(await next()))
  expect(loaded).toEqual(Array.from({ length: 25 }, (_, n) => n + 1))
  expect([asked, entries.total.value]).toEqual([[1, 1, 2, 3], 25])
  expect(await next()).toEqual([])
  expect(asked).toHaveLength(4)
})

test('when none of them was really taken out, the way leads on all the same', async () => {
  const { entries, next } = bookOf(12)
  await next()
  entries.left()
  expect(await next()).toEqual([11, 12])
})
