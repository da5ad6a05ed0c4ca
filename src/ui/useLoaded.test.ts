import { expect, test, vi } from 'vitest'
import type { Reply } from '@/request/reply'
import { useLoaded } from './useLoaded'

vi.mock('@/phone/pages', () => ({ usePage: () => ({ leaveLater }) }))
const leaveLater = vi.fn()

const refusal = { code: 0, msg: '不行', data: null }

test('what each reply comes to', async () => {
  const cases: [unknown, string, unknown][] = [
    [{ name: '护' }, 'ready', { name: '护' }],
    [{ lists: [1] }, 'ready', { lists: [1] }],
    [{ lists: [], id: 1 }, 'empty', { lists: [], id: 1 }],
    [{ list: [] }, 'empty', { list: [] }],
    [[], 'empty', undefined],
    [{ info: null, lists: [] }, 'empty', undefined],
    [{ info: [], coupons: [1] }, 'empty', undefined],
    [{ info: null, lists: [1] }, 'ready', { info: null, lists: [1] }],
    [{ info: {}, categories: [1] }, 'ready', { info: {}, categories: [1] }],
    [null, 'failed', undefined],
    [undefined, 'failed', undefined],
    [refusal, 'failed', undefined],
  ]
  for (const [reply, state, data] of cases) {
    const loaded = useLoaded(async () => reply)
    expect(loaded.state.value).toBe('loading')
    await loaded.load()
    expect([loaded.state.value, loaded.data.value]).toEqual([state, data])
  }
  const chats = useLoaded(async () => [], { isList: true })
  await chats.load()
  expect([chats.state.value, chats.data.value]).toEqual(['empty', []])
})

test('when the last row is deleted, the service may say [], and nothing is shown any more', async () => {
  const replies: unknown[] = [{ list: [1] }, []]
  const { data, state, load } = useLoaded(async () => replies.shift())
  expect([await load(), state.value]).toEqual([true, 'ready'])
  expect([await load(), state.value, data.value]).toEqual([false, 'empty', undefined])
})

test('only the newest call counts, and what is shown outlives a refresh that fails', async () => {
  const replies: ((reply: Reply<number>) => void)[] = []
  const { data, state, isLoading, load, restart } = useLoaded(
    () => new Promise<Reply<number>>(reply => replies.push(reply)),
  )
  const first = load()
  const second = load()
  replies[1]!(2)
  expect(await Promise.all([first, second])).toEqual([true, true])
  replies[0]!(1)
  const third = load()
  expect([state.value, isLoading.value]).toEqual(['ready', true])
  replies[2]!(undefined)
  expect(await third).toBe(false)
  expect([data.value, state.value]).toEqual([2, 'ready'])

  const other = restart()
  expect([data.value, state.value]).toEqual([undefined, 'loading'])
  replies[3]!(undefined)
  await other
  expect(state.value).toBe('failed')
})

test('a reply that cannot be read is as good as none, and can be asked for again', async () => {
  const replies = [{ page: null }, { page: { name: '护' } }]
  const names: string[] = []
  const { data, state, load } = useLoaded(async () => replies.shift(), {
    show: ({ page }) => names.push(page!.name),
  })
  await load()
  expect([data.value, state.value]).toEqual([undefined, 'failed'])
  await load()
  expect([names, state.value]).toEqual([['护'], 'ready'])
})

test('a page that leaves after a refusal offers no retry, but does after a lost reply', async () => {
  const replies = [undefined, refusal]
  const { state, refusal: reason, load } = useLoaded(async () => replies.shift(), { leaveAfterMs: 2000 })
  await load()
  expect([state.value, reason.value]).toEqual(['failed', ''])
  await load()
  expect([state.value, reason.value]).toEqual(['refused', '不行'])
  expect(leaveLater).toHaveBeenCalledExactlyOnceWith(2000)
})
