import { describe, expect, test } from 'vitest'
import type { Reply } from '@/request/reply'
import { byId, usePagedList } from './usePagedList'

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

test.each([[{}], [[]]])('a service that says %o has nothing to list', async reply => {
  const { rows, state, restart } = usePagedList(
    () => Promise.resolve(reply as unknown as { lists: string[] }),
    answer => ({ rows: answer.lists, more: 0 }),
  )
  await restart()
  expect([rows.value, state.value]).toEqual([[], 'ended'])
})

describe('rows that are told apart by their ids', () => {
  const row = (id: number) => ({ id })

  test.each([
    [
      'repeats its last page',
      [
        [1, 2],
        [2, 3],
        [2, 3],
      ],
    ],
    ['has nothing on a further page', [[1, 2], [3], []]],
  ])('a service that %s has come to the end, though it says that there is more', async (_, pages) => {
    const asked: number[] = []
    const { rows, state, more } = usePagedList(
      page => Promise.resolve({ lists: pages[page - 1]!.map(row), page: asked.push(page) }),
      ({ lists }) => ({ rows: lists, more: 1 }),
      byId,
    )
    for (let times = 0; times < 5; times++) await more()
    expect([rows.value, state.value]).toEqual([[1, 2, 3].map(row), 'ended'])
    expect(asked).toEqual([1, 2, 3])
  })

  test('what is deleted while more is loading stays away, and the row that has moved up is there', async () => {
    let kept = [1, 2, 3, 4, 5, 6]
    const list = usePagedList(
      async page => {
        const lists = kept.slice(page * 2 - 2, page * 2).map(row)
        await new Promise(done => setTimeout(done))
        return { lists, more: kept.length > page * 2 }
      },
      ({ lists, more }) => ({ rows: lists, more }),
      byId,
    )
    await list.more()
    void list.more()
    kept = kept.filter(id => id !== 2)
    await list.remove(({ id }) => id === 2)
    expect(list.rows.value).toEqual([1, 3, 4, 5].map(row))
    await list.more()
    expect([list.rows.value, list.state.value]).toEqual([[1, 3, 4, 5, 6].map(row), 'ended'])
  })
})
