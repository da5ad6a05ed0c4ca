import { beforeEach, expect, test, vi } from 'vitest'
import { failed, isDone, type Reply } from '@/request'
import { inDoubt, noteSeen } from './doubts'
import { isThere, notThere, oneMore, sendOnce, type Look } from './sendOnce'
import { session } from './session'

/** What goes wrong with one request: it never gets there, its reply is lost on the way back, or it is refused. */
type Fault = 'lost' | 'reply lost' | 'refused' | undefined

/** How many the service has, and what happens to the requests for them, in turn. */
let count: number
let faults: Fault[]

async function asked<Answer>(answer: () => Answer): Promise<Reply<Answer>> {
  const fault = faults.shift()
  if (fault === 'lost') return undefined
  if (fault === 'refused') return { code: 0, msg: '不行', data: null, requestFail: true }
  const reply = answer()
  return fault ? undefined : reply
}
const send = () => asked(() => ({ id: ++count }))
const code = isThere(
  () => asked(() => count),
  now => now > 0,
)
const order = oneMore(
  () => asked(() => count),
  now => now,
)

/** What the person is told: that it is done, what the service says, that it got lost, or that nobody knows. */
async function attempt(look: Look = order, name = 'goods 7'): Promise<'done' | 'refused' | 'lost' | 'open'> {
  const reply = await sendOnce(name, look, send)
  if (isDone(reply)) return 'done'
  if (!reply) return 'open'
  return reply === notThere ? 'lost' : 'refused'
}

beforeEach(() => {
  localStorage.clear()
  session.start({ id: 1 })
  count = 0
  faults = []
})

test.each<[what: string, look: Look, faults: Fault[], told: string, count: number]>([
  ['a code', code, [], 'done', 1],
  ['a code whose reply is lost', code, ['reply lost'], 'done', 1],
  ['a code that got lost', code, ['lost'], 'lost', 0],
  ['a refused code', code, ['refused'], 'refused', 0],
  ['an order', order, [], 'done', 1],
  ['an order whose reply is lost', order, [undefined, 'reply lost'], 'done', 1],
  ['an order that got lost', order, [undefined, 'lost'], 'lost', 0],
  ['an order that nobody may look for', order, ['refused'], 'done', 1],
  ['an order that nobody may look for, whose reply is lost', order, ['refused', 'reply lost'], 'open', 1],
  ['an order before which one look gets lost', order, ['lost'], 'done', 1],
  ['an order before which no look is answered', order, ['lost', 'lost'], 'done', 1],
  ['an order without any network', order, ['lost', 'lost', 'lost'], 'open', 0],
])('%s', async (_what, look, given, told, now) => {
  faults = [...given]
  expect([await attempt(look), count]).toEqual([told, now])
})

test.each<[what: string, look: Look, before: Fault[]]>([
  ['a code', code, []],
  ['an order', order, [undefined]],
])(
  '%s is there once, and nobody is told otherwise, whatever gets lost or refused',
  async (_what, look, before) => {
    const kinds: Fault[] = [undefined, 'lost', 'reply lost', 'refused']
    const wrong = new Set<string>()
    for (let run = 0; run < 4 ** 5; run++) {
      localStorage.clear()
      count = 0
      const given = [1, 4, 16, 64, 256].map(place => kinds[Math.floor(run / place) % 4])
      faults = [...before, ...given]
      let told
      do {
        told = await attempt(look)
        if (told !== 'open' && count !== Number(told === 'done'))
          wrong.add(`${given.join()}: ${told} ${count}`)
      } while (told === 'open' || told === 'lost')
    }
    expect([...wrong]).toEqual([])
  },
)

test('a busy service that refuses to tell whether an order is there has not said no', async () => {
  faults = [undefined, 'reply lost', 'refused', 'refused']
  expect([await attempt(), await attempt(), count]).toEqual(['open', 'open', 1])
  expect([await attempt(), count]).toEqual(['done', 1])
})

test('what an earlier version of the app has left in doubt is looked for, and not sent again while nobody tells', async () => {
  const doubts = { 'set [{"exam_id":"7"}]': { before: 0, until: Date.now() + 86_300_000 } }
  localStorage.setItem('doubts1', JSON.stringify(doubts))
  faults = ['refused']
  const name = 'set [{"exam_id":7}]'
  expect([await attempt(order, name), count]).toEqual(['open', 0])
  count = 1
  expect([await attempt(order, name), count]).toEqual(['done', 1])
})

test('a look that is never answered keeps nobody waiting for longer than half an hour', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const refused: Fault[] = Array<Fault>(9).fill('refused')
  faults = ['lost', ...refused]
  expect([await attempt(code), await attempt(code), count]).toEqual(['open', 'open', 0])
  vi.setSystemTime(Date.now() + 1_800_000)
  faults = ['refused']
  expect([await attempt(code), count]).toEqual(['done', 1])
  vi.useRealTimers()
})

test('whoever has none yet gets one, also where the service says so by an empty list in place of the whole answer', async () => {
  const first = oneMore(
    async () => (count ? { ids: [count] } : []) as { ids: number[] },
    ({ ids }) => Math.max(...ids.map(Number)),
  )
  faults = ['reply lost']
  expect([await attempt(first), count]).toEqual(['done', 1])
})

test('what is there already proves nothing where there can be several', async () => {
  count = 3
  faults = [undefined, 'lost']
  expect([await attempt(), count]).toEqual(['lost', 3])
  faults = [undefined, 'reply lost']
  expect([await attempt(), count]).toEqual(['done', 4])
})

test.each<[what: string, look: Look, before: Fault[]]>([
  ['a code', code, []],
  ['an order', order, [undefined]],
])('while nobody has said whether %s is there, the next attempt looks first', async (_what, look, before) => {
  faults = [...before, 'reply lost', 'lost', 'lost', 'lost', 'lost']
  expect([await attempt(look), count]).toEqual(['open', 1])
  expect([await attempt(look), count]).toEqual(['open', 1])

  vi.resetModules() // the app is closed, and started again
  const started = await import('./sendOnce')
  const reply = await started.sendOnce('goods 7', look, send)
  expect([failed(reply), count]).toEqual([false, 1])
  expect([await attempt(order), count], 'what is sent after that is another one').toEqual(['done', 2])
})

test('whoever has seen the first one among theirs sends another one', async () => {
  faults = [undefined, 'reply lost', 'lost', 'lost']
  expect(await attempt()).toBe('open')
  expect(inDoubt('goods')).toEqual(['7'])
  noteSeen('goods 7', 0)
  noteSeen('goods 8', 1)
  expect([await attempt(), count]).toEqual(['done', 1])

  faults = [undefined, 'reply lost', 'lost', 'lost']
  expect(await attempt()).toBe('open')
  noteSeen('goods 7', 2)
  expect([await attempt(), count]).toEqual(['done', 3])
})

test('what comes too late for the look is found by the next attempt, and two at a time are one', async () => {
  faults = [undefined, 'lost', undefined, undefined, 'refused']
  expect([await attempt(), await attempt()]).toEqual(['lost', 'refused'])
  count++
  expect([await attempt(), count]).toEqual(['done', 1])
  expect([await Promise.all([attempt(), attempt()]), count]).toEqual([['done', 'done'], 2])
})

test('nothing is sent or looked for in the name of somebody who has signed in since', async () => {
  const first = attempt()
  session.start({ id: 2 })
  expect([await first, count]).toEqual(['open', 0])
  expect([await attempt(), count]).toEqual(['done', 1])
})

test('what a guest has paid for is not bought again by the account that they sign in to', async () => {
  session.start({ id: 2, tourist: 1 })
  faults = [undefined, 'reply lost', 'lost', 'lost']
  expect(await attempt()).toBe('open')
  session.start({ id: 3 })
  expect([await attempt(), count]).toEqual(['done', 1])
})

test('somebody who was gone when the answer came is told it when they are back, and sends nothing', async () => {
  await sendOnce('goods 7', order, async () => {
    const reply = await send()
    session.start({ id: 2 })
    return reply
  })
  session.start({ id: 1 })
  expect([await attempt(), count]).toEqual(['done', 1])
})

test('somebody who has to sign in again is told nothing of a bad network', async () => {
  const ended = { code: 201, msg: '请先登录', data: null, requestFail: true } as const
  const signedOut = async () => {
    session.end()
    return ended
  }
  const look = oneMore(signedOut, () => 0)
  expect(await sendOnce('goods 7', look, send)).toBe(ended)

  session.start({ id: 1 })
  faults = ['lost']
  expect(await attempt(code)).toBe('lost')
  expect(await sendOnce('goods 7', code, signedOut)).toBe(ended)
  expect(count).toBe(0)
})
