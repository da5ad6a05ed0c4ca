import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Emitter } from '@/phone/events'
import type { MessagingEvents } from '@/phone/outside/messaging'
import { stayIn, type Stay } from './membership'

/** A messaging service that does and answers when the test says, and puts people out as it likes. */
const { service, client } = vi.hoisted(() => {
  const service = {
    members: new Set<string>(),
    /** How long the next requests take to get there and back, in ms; "lost" never comes back. */
    ways: [] as [there: number, back: number | 'lost'][],
    asked: 0,
  }
  const after = (ms: number) => new Promise(done => setTimeout(done, ms))
  async function ask(run: () => string) {
    const [there, back] = service.ways.shift() ?? [50, 50]
    service.asked++
    await after(there)
    const answer = run()
    await after(back === 'lost' ? 60_000 : back)
    if (back === 'lost') throw Object.assign(new Error(), { code: 0 })
    return answer
  }
  const client = {
    userID: '1001' as string | undefined,
    events: undefined as unknown as Emitter<MessagingEvents>,
    joinGroup: (id: string) =>
      ask(() => {
        const entry = service.members.has(id) ? 'AlreadyInGroup' : 'JoinedSuccess'
        service.members.add(id)
        return entry
      }),
    quitGroup: (id: string) => ask(() => String(service.members.delete(id))),
  }
  return { service, client }
})
vi.mock('@/phone/outside/messaging', async () => {
  const { Emitter } = await import('@/phone/events')
  client.events = new Emitter()
  return { messaging: Object.assign(client, { on: client.events.on.bind(client.events) }) }
})

const entered = vi.fn()
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const isIn = (group = 'room') => service.members.has(group)
let stays: Stay[]
const open = (group = 'room') => {
  const stay = stayIn(group, entered)
  stays.push(stay)
  return stay
}

beforeEach(() => {
  vi.useFakeTimers()
  client.userID = '1001'
  stays = []
})
afterEach(async () => {
  stays.forEach(stay => stay.end())
  await wait(200_000)
  expect([...service.members]).toEqual([])
  vi.useRealTimers()
  service.ways = []
  entered.mockClear()
})

test('coming back while quitting is under way ends in the group, whichever request is the slower one', async () => {
  const ways: typeof service.ways = [
    [3000, 50], // the quitting arrives after the joining
    [50, 3000],
    [50, 'lost'],
    [7000, 'lost'],
  ]
  for (const way of ways) {
    const first = open()
    await wait(1000)
    service.ways = [way]
    first.end()
    const second = open()
    await wait(200)
    expect(entered, 'the joining does not wait').toHaveBeenCalledTimes(2)
    await wait(70_000)
    expect(isIn(), String(way)).toBe(true)
    second.end()
    await wait(1000)
    expect(isIn()).toBe(false)
    entered.mockClear()
  }
})

test('leaving while joining is under way leaves nobody behind', async () => {
  service.ways = [[3000, 50]]
  open().end()
  await wait(1000)
  expect(isIn()).toBe(false)
  await wait(5000)
  expect(isIn()).toBe(false)
  expect(entered).not.toHaveBeenCalled()
})

test('a lost reply is asked for again, and then no more', async () => {
  service.ways = [[50, 'lost']]
  open()
  await wait(6000)
  expect(entered).toHaveBeenCalledExactlyOnceWith('AlreadyInGroup')
  const { asked } = service
  await wait(50_000)
  expect(service.asked).toBe(asked)
})

test('a room open twice is left with the last of its pages', async () => {
  const first = open()
  const second = open()
  await wait(1000)
  second.end()
  second.end()
  await wait(1000)
  expect(isIn()).toBe(true)
  first.end()
  await wait(1000)
  expect(isIn()).toBe(false)
})

test('whoever was put out gets back when the page or the network returns, or once they are signed in', async () => {
  const stay = open()
  open('other').end()
  await wait(1000)
  service.members.clear()
  await Promise.all([stay.renew(), wait(200)])
  expect(isIn()).toBe(true)
  service.members.clear()
  client.events.emit('ready')
  await wait(200)
  expect([...service.members], 'what was left stays so').toEqual(['room'])

  client.userID = undefined
  open('later')
  await wait(20_000)
  expect(isIn('later')).toBe(false)
  client.userID = '1001'
  client.events.emit('ready')
  await wait(200)
  expect(isIn('later')).toBe(true)
})

test('what one person has left undone is not done in the name of the next', async () => {
  const stay = open()
  await wait(1000)
  service.ways = [[50, 'lost']]
  stay.end()
  await wait(100)
  client.userID = '1003'
  service.members.add('room') // where the next one leads
  await wait(70_000)
  expect(isIn()).toBe(true)
  service.members.clear()
})
