import { expect, test, vi } from 'vitest'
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
  for (let taken = 0; taken < 3; taken++) void entries.takingOut(Promise.resolve())
  loaded.push(...(await next()), ...(await next()), ...(await next()))
  expect(loaded).toEqual(Array.from({ length: 25 }, (_, n) => n + 1))
  expect([asked, entries.total.value]).toEqual([[1, 1, 2, 3], 25])
  expect(await next()).toEqual([])
  expect(asked).toHaveLength(4)
})

test('a question taken out while a page is read, or just before, hides no other one', async () => {
  const { ids, entries, next } = bookOf(25)
  await next()
  const following = next()
  const takingOut = entries.takingOut(new Promise(done => setTimeout(done)).then(() => ids.splice(0, 1)))
  expect(await following).toEqual([11])
  await takingOut
  expect(await next()).toEqual([12, 13, 14, 15, 16, 17, 18, 19, 20, 21])
})

test('a book that is opened again waits for what is still being taken out of it', async () => {
  const { ids, entries } = bookOf(3)
  void entries.takingOut(new Promise(done => setTimeout(done, 20)).then(() => ids.shift()))
  const again = bookEntries(
    () => Promise.resolve({ lists: ids.map(id => ({ id }) as QuestionItem), more: 0, total_num: ids.length }),
    10,
  )
  expect(await again.next()).toHaveLength(2)
})

test('when none of them was really taken out, the way leads on all the same', async () => {
  const { entries, next } = bookOf(12)
  await next()
  void entries.takingOut(Promise.resolve())
  expect(await next()).toEqual([11, 12])
})

test('a service that always says that there is more is not asked for ever', async () => {
  const ask = vi.fn(() => Promise.resolve({ lists: [{ id: 1 } as QuestionItem], more: 1, total_num: 1 }))
  const { next } = bookEntries(ask, 10)
  expect([await next(), await next(), await next()]).toEqual([[{ id: 1 }], [], []])
  expect(ask).toHaveBeenCalledTimes(2)
})
