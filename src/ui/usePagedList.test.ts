import { expect, test } from 'vitest'
import type { Reply } from '@/request/reply'
import { usePagedList } from './usePagedList'

interface Answer {
  lists: string[]
  total_page: number
}

/** A list of two pages whose replies come when the test gives them. */
function listAtHand() {
  const asked: number[] = []
  const replies: ((reply: Reply<Answer>) => void)[] = []
  const list = usePagedList(
    page =>
      new Promise<Reply<Answer>>(resolve => {
        asked.push(page)
        replies.push(resolve)
      }),
    (answer, page) => ({ rows: answer.lists, more: page < answer.total_page }),
  )
  async function reply(index: number, lists?: string[]) {
    replies[index]!(lists && { lists, total_page: 2 })
    await new Promise(done => setTimeout(done))
  }
  return { ...list, asked, reply }
}

test('pages follow one another: one request in flight, a failed page is asked again, and the last ends it', async () => {
  const { rows, state, more, asked, reply } = listAtHand()
  void more()
  void more()
  expect(state.value).toBe('loading')
  await reply(0, ['a'])
  void more()
  await reply(1)
  expect([rows.value, state.value]).toEqual([['a'], 'failed'])
  void more()
  await reply(2, ['b'])
  void more()
  expect([rows.value, state.value]).toEqual([['a', 'b'], 'ended'])
  expect(asked).toEqual([1, 2, 2])
})

test('another list begins at once, and late replies for the former one are ignored', async () => {
  const { rows, state, more, restart, asked, reply } = listAtHand()
  void restart()
  await reply(0, ['videos'])
  void more()
  void restart()
  expect(rows.value).toEqual([])
  await reply(1, ['more videos'])
  expect([rows.value, state.value]).toEqual([[], 'loading'])
  await reply(2, ['papers'])
  expect([rows.value, state.value]).toEqual([['papers'], 'ready'])
  expect(asked).toEqual([1, 2, 1])
})

test('a refresh keeps the rows until the new ones are there; one that failed is what is asked again', async () => {
  const { rows, more, refresh, asked, reply } = listAtHand()
  void refresh()
  await reply(0, ['old'])
  void refresh()
  await reply(1)
  expect(rows.value).toEqual(['old'])
  void more()
  await reply(2, ['new'])
  expect([rows.value, asked]).toEqual([['new'], [1, 1, 1]])
})

test('what has changed in a list is shown on every page that was loaded', async () => {
  const { rows, more, renew, asked, reply } = listAtHand()
  void more()
  await reply(0, ['a'])
  void more()
  await reply(1, ['b'])
  void renew()
  void renew() // two things have changed
  await reply(2, ['late'])
  await reply(3, ['a, booked'])
  expect(rows.value).toEqual(['a', 'b'])
  await reply(4, ['b, booked'])
  expect([rows.value, asked]).toEqual([
    ['a, booked', 'b, booked'],
    [1, 2, 1, 1, 2],
  ])
})

test.each([{ lists: null }, []])('a service that says %o has nothing to list', async reply => {
  const { rows, state, restart } = usePagedList(
    () => Promise.resolve(reply as unknown as { lists: string[] }),
    answer => ({ rows: answer.lists, more: 0 }),
  )
  await restart()
  expect([rows.value, state.value]).toEqual([[], 'ended'])
})
