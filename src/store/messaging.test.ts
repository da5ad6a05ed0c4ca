import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { cutNetwork } from '@/phone/network'
import * as notices from '@/phone/notice'
import { Emitter, events } from '@/phone/events'
import type { ImMessage, MessagingClient, MessagingEvents } from '@/phone/outside/messaging'
import { MessagingFailure } from '@/phone/outside/messaging/failures'
import { storage } from '@/phone/storage'
import { store } from '.'
import { bus } from './bus'
import { connected } from './messaging'
import { session } from './session'

/** A messaging service that does what the test says. */
const { client, outside, played } = vi.hoisted(() => {
  const client = {
    userID: undefined as string | undefined,
    login: vi.fn<MessagingClient['login']>(),
    logout: vi.fn<MessagingClient['logout']>(),
  }
  return { client, outside: {} as { events: Emitter<MessagingEvents> }, played: vi.fn() }
})
vi.mock('@/phone/outside/messaging', async () => {
  const { Emitter } = await import('@/phone/events')
  const { tipOf } = await import('@/phone/outside/messaging/messages')
  const failures = await import('@/phone/outside/messaging/failures')
  outside.events = new Emitter()
  return {
    ...failures,
    tipOf,
    messaging: Object.assign(client, { on: outside.events.on.bind(outside.events) }),
  }
})
vi.mock('@/phone/sound', () => ({ soundAt: () => ({ play: played }) }))
const noticed = vi.spyOn(notices, 'localNotice').mockResolvedValue()

/** What the service answers, by the end of the path. Where there is nothing, the reply is lost. */
let replies: Record<string, unknown>
const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>(async url => {
  const path = Object.keys(replies).find(path => url.endsWith(path) && replies[path] !== undefined)
  if (!path) throw new TypeError('Failed to fetch')
  return new Response(JSON.stringify({ code: 1, msg: '', data: replies[path] }))
})
vi.stubGlobal('fetch', fetched)
const askedFor = (path: string) => fetched.mock.calls.filter(([url]) => url.endsWith(path))
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms)

const raised: string[] = []
events.on('getImMsg', ({ length }) => raised.push(`getImMsg ${length}`))
bus.on('received', ({ length }) => raised.push(`received ${length}`))

let sent = 0
const messageTo = (to: string, content: object = { type: 'TIMTextElem', payload: { text: '' } }) =>
  ({ ID: `message ${++sent}`, to, ...content }) as ImMessage
const deliver = (...messages: ImMessage[]) => outside.events.emit('messagesReceived', messages)

beforeEach(async () => {
  vi.useFakeTimers()
  replies = {
    'center/im': { type: 1 },
    'index/login': { info: { id: 7, sign: 'signed' } },
    'debug/log': null,
  }
  client.login.mockImplementation(async userID => {
    client.userID = userID
    outside.events.emit('ready')
  })
  client.logout.mockImplementation(async () => {
    client.userID = undefined
    outside.events.emit('disconnected')
  })
})
afterEach(async () => {
  session.end()
  await pass(60_000)
  vi.useRealTimers()
  localStorage.clear()
  raised.length = 0
  vi.clearAllMocks()
})

/** Somebody signs in to the app. */
async function signIn(id = 1): Promise<void> {
  session.start({ id, token: `token ${id}` })
  await pass()
}

test('a sign-in to the app is one to the messages, as far as the service allows', async () => {
  replies['center/im'] = { type: 0 }
  await signIn()
  await pass(60_000)
  expect([askedFor('center/im').length, askedFor('index/login').length]).toEqual([1, 0])
  fetched.mockResolvedValueOnce(Response.json({ code: 0, msg: '还未注册IM账户' }))
  await signIn(3)
  await pass(60_000)
  expect(askedFor('center/im')).toHaveLength(2)
  replies['center/im'] = { type: 1 }
  await signIn(2)
  expect(client.login).toHaveBeenCalledExactlyOnceWith('7', 'signed')
  expect(session.user).toMatchObject({ id: 2, userID: '7', userSig: 'signed' })
  expect(store.imStatus).toBe(1)
})

test('a slow sign-in is begun once, however many pages wait for it', async () => {
  client.login.mockImplementation(async userID => {
    await new Promise(done => setTimeout(done, 4000))
    client.userID = userID
    outside.events.emit('ready')
  })
  await signIn()
  const pages = Promise.all([connected(), connected()])
  await pass(4000)
  expect(await pages).toEqual([true, true])
  expect([askedFor('center/im').length, client.login.mock.calls.length]).toEqual([1, 1])
})

test('whatever reply is lost, they are signed in some seconds later', async () => {
  const all = replies
  for (const lost of ['center/im', 'index/login', 'connection']) {
    replies = { ...all, [lost]: undefined }
    if (lost === 'connection') client.login.mockRejectedValueOnce(new MessagingFailure(0, 'no reply'))
    await signIn()
    expect(store.imStatus, lost).not.toBe(1)
    replies = all
    await pass(5000)
    expect(store.imStatus, lost).toBe(1)
    fetched.mockClear()
    await pass(60_000)
    expect(fetched, 'what is so needs nothing').not.toHaveBeenCalled()
    session.end()
    await pass()
  }
})

test('a busy service is asked again, though not at once', async () => {
  fetched.mockResolvedValueOnce(Response.json({ code: 0, msg: '系统繁忙' }))
  await signIn()
  await pass(20_000)
  expect(fetched).toHaveBeenCalledTimes(1)
  await pass(20_000)
  expect(store.imStatus).toBe(1)
})

test('while the messaging is gone for long, it and the service are asked ever less often', async () => {
  const { login } = client
  const works = login.getMockImplementation()!
  login.mockRejectedValue(new MessagingFailure(0, 'no reply'))
  await signIn()
  await pass(600_000)
  expect(login.mock.calls.length).toBeLessThan(20)
  login.mockImplementation(works)
  await pass(60_000)
  expect(store.imStatus).toBe(1)
})

test('without a network nothing is asked until it is back; whoever needs the messages waits for a moment', async () => {
  cutNetwork(true)
  await signIn()
  await pass(60_000)
  expect(fetched).not.toHaveBeenCalled()
  expect(await connected()).toBe(false)
  client.login.mockReturnValueOnce(new Promise(() => {}))
  cutNetwork(false)
  const early = connected()
  await pass(1000)
  outside.events.emit('ready')
  expect(await early).toBe(true)
  outside.events.emit('disconnected')
  const late = connected()
  await pass(5000)
  expect(await late).toBe(false)
})

test('only a refusal is reported, and none that says what is so already', async () => {
  for (const code of [2025, 6]) {
    client.login.mockRejectedValueOnce(new MessagingFailure(code, 'broken'))
    await signIn(code)
  }
  const records = askedFor('debug/log').map(([, { body }]) => JSON.parse(body as string).record as string)
  expect(records).toEqual(['im登录报错1-android-：{"code":6,"message":"broken"}'])
})

test('the chats of one user are not left open to the next, nor to nobody', async () => {
  for (const leave of [() => session.end(), () => session.start({ id: 2, token: 'two' })]) {
    replies['center/im'] = { type: 1 }
    await signIn()
    expect(client.userID).toBe('7')
    replies['center/im'] = { type: 0 }
    leave()
    await pass()
    expect([client.userID, store.imStatus]).toEqual([undefined, 2])
  }
})

test('a user who changes while the reply is under way does not get the former one’s identity', async () => {
  session.start({ id: 1, token: 'one' })
  await Promise.resolve()
  replies['center/im'] = { type: 0 }
  await signIn(2)
  expect(session.user).toEqual({ id: 2, token: 'token 2' })
  expect(client.login).not.toHaveBeenCalled()
})

test('received messages are told where they belong', () => {
  const table: [Record<string, unknown>, string[], string[], number][] = [
    [{}, ['1'], ['received 1'], 0],
    [{ imAudio: true }, ['1', '2'], ['received 2'], 1],
    [{ imAudio: 1, performance: true }, ['1'], ['received 1'], 1],
    [{ imAudio: true, app_live_groupID: 'live' }, ['live'], ['getImMsg 1', 'received 1'], 0],
    [{ imAudio: true, app_live_groupID: 'live' }, ['1', 'live'], ['getImMsg 1', 'received 2'], 1],
  ]
  for (const [stored, to, expected, tones] of table) {
    localStorage.clear()
    raised.length = 0
    played.mockClear()
    for (const [key, value] of Object.entries(stored)) storage.set(key, value)
    const batch = to.map(one => messageTo(one))
    deliver(...batch)
    deliver(...batch) // as some services do after a lost connection
    expect(raised, JSON.stringify(stored)).toEqual(expected)
    expect(played).toHaveBeenCalledTimes(tones)
  }
})

test('a teacher gets a notice when somebody joins or leaves a group', () => {
  const tip = (operationType: number) =>
    messageTo('8', {
      nick: '陈晓',
      type: 'TIMGroupTipElem',
      payload: { operationType, groupProfile: { groupName: '一班' } },
    })
  deliver(tip(1))
  expect(noticed).not.toHaveBeenCalled()
  session.start({ id: 1, teacher: 1 })
  deliver(...[1, 2, 3].map(tip))
  expect(noticed.mock.calls).toEqual([
    ['进群推送', '陈晓-进入一班'],
    ['退群推送', '陈晓-退出一班'],
  ])
})
