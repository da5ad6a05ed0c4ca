import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { cutNetwork } from '@/phone/network'
import * as notices from '@/phone/notice'
import { Emitter, events } from '@/phone/events'
import type { ImMessage, MessagingClient, MessagingEvents } from '@/phone/outside/messaging'
import { MessagingFailure } from '@/phone/outside/messaging/failures'
import { storage } from '@/phone/storage'
import { store } from '.'
import { bus } from './bus'
import { getUserStatus, imLogin } from './messaging'
import { session } from './session'

/** A messaging service that does what the test says. */
const { client, outside, played } = vi.hoisted(() => {
  const client = {
    userID: undefined as string | undefined,
    login: vi.fn<MessagingClient['login']>(),
    logout: vi.fn<MessagingClient['logout']>(),
    getUserStatus: vi.fn<MessagingClient['getUserStatus']>(),
  }
  return { client, outside: {} as { events: Emitter<MessagingEvents> }, played: vi.fn() }
})
vi.mock('@/phone/outside/messaging', async () => {
  const { Emitter } = await import('@/phone/events')
  const { tipOf } = await import('@/phone/outside/messaging/messages')
  outside.events = new Emitter()
  return { tipOf, messaging: Object.assign(client, { on: outside.events.on.bind(outside.events) }) }
})
vi.mock('@/phone/sound', () => ({ soundAt: () => ({ play: played }) }))
const noticed = vi.spyOn(notices, 'localNotice').mockResolvedValue()

/** What the service answers, by the end of the path. */
let replies: Record<string, unknown>
const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>(async url => {
  const path = Object.keys(replies).find(path => url.endsWith(path))
  return new Response(JSON.stringify({ code: 1, msg: '', data: path && replies[path] }))
})
vi.stubGlobal('fetch', fetched)
const askedFor = (path: string) => fetched.mock.calls.filter(([url]) => url.endsWith(path))

const raised: string[] = []
events.on('getImMsg', () => raised.push('getImMsg'))
for (const event of ['newMsg', 'newMsgStudy', 'newMsg2', 'newMsg3'] as const)
  bus.on(event, () => raised.push(event))

beforeEach(() => {
  replies = { 'center/im': { type: 1 }, 'index/login': { info: { id: 7, sign: 'signed' } } }
  client.userID = undefined
  client.login.mockImplementation(async userID => void (client.userID = userID))
  client.logout.mockImplementation(async () => void (client.userID = undefined))
  session.start({ id: 1, token: 'one' })
})
afterEach(() => {
  localStorage.clear()
  raised.length = 0
  vi.clearAllMocks()
})

test('signing in goes as far as the service allows', async () => {
  for (const type of [0, 2]) {
    replies['center/im'] = { type }
    await imLogin()
  }
  expect(askedFor('index/login')).toHaveLength(0)
  replies['center/im'] = { type: 1 }
  await imLogin()
  expect(client.login).toHaveBeenCalledExactlyOnceWith('7', 'signed')
  expect(session.user).toMatchObject({ id: 1, userID: '7', userSig: 'signed' })
})

test('without a network nothing is asked, because that would lead to the error page', async () => {
  cutNetwork(true)
  await imLogin()
  expect(fetched).not.toHaveBeenCalled()
  cutNetwork(false)
})

test('only a failure that matters is reported', async () => {
  client.login.mockRejectedValueOnce(new MessagingFailure(2025, 'again'))
  await imLogin()
  expect(askedFor('debug/log')).toHaveLength(0)
  client.login.mockRejectedValueOnce(new MessagingFailure(6, 'broken'))
  await imLogin()
  expect(JSON.parse(askedFor('debug/log')[0]![1].body as string).record).toBe(
    'im登录报错1-android-：{"code":6,"message":"broken"}',
  )
})

test('the chats of one user are not left open to the next', async () => {
  await imLogin()
  session.start({ id: 2, token: 'two' })
  replies['center/im'] = { type: 0 }
  await imLogin()
  expect(client.userID).toBeUndefined()
  expect(store.imStatus).toBe('')
})

test('a user who changes while the reply is under way does not get the former one’s identity', async () => {
  const login = imLogin()
  session.start({ id: 2, token: 'two' })
  await login
  expect(session.user).toEqual({ id: 2, token: 'two' })
  expect(client.login).not.toHaveBeenCalled()
})

test('the own status is read, and a lost login is made up for', async () => {
  const read = async (statusType?: number) => {
    client.getUserStatus.mockResolvedValueOnce(statusType === undefined ? [] : [{ userID: '7', statusType }])
    const settled = await getUserStatus()
    const signedIn = askedFor('center/im').length > 0
    fetched.mockClear()
    return [settled, signedIn]
  }
  expect(await read(1)).toEqual([true, false])
  expect(store.imStatus).toBe(1)
  expect(await read(3)).toEqual([true, false])
  expect(await read(2)).toEqual([true, true])
  expect(await read(undefined)).toEqual([false, false])
  client.getUserStatus.mockRejectedValueOnce(new Error())
  expect(await getUserStatus()).toBe(false)
  expect(askedFor('center/im')).toHaveLength(1)
})

test('who hears of received messages', () => {
  const everybody = ['newMsg', 'newMsgStudy', 'newMsg2', 'newMsg3']
  const chats = ['newMsg2', 'newMsg3']
  const table: [Record<string, unknown>, string, string[], number][] = [
    [{}, '1', everybody, 0],
    [{ imAudio: true }, '1', everybody, 1],
    [{ imAudio: 1, performance: true }, '1', chats, 1],
    [{ imAudio: true, app_live_groupID: 'live' }, 'live', ['getImMsg', ...everybody], 0],
    [{ imAudio: true, app_live_groupID: 'live', performance: 1 }, 'live', ['getImMsg', ...chats], 0],
  ]
  for (const [stored, to, expected, tones] of table) {
    localStorage.clear()
    raised.length = 0
    played.mockClear()
    for (const [key, value] of Object.entries(stored)) storage.set(key, value)
    outside.events.emit('messagesReceived', [{ to, type: 'TIMTextElem', payload: { text: '' } } as ImMessage])
    expect(raised, JSON.stringify(stored)).toEqual(expected)
    expect(played).toHaveBeenCalledTimes(tones)
  }
})

test('a teacher gets a notice of who joins and leaves a group', () => {
  const tip = (operationType: number) =>
    outside.events.emit('messagesReceived', [
      {
        to: '8',
        nick: '陈晓',
        type: 'TIMGroupTipElem',
        payload: { operationType, groupProfile: { groupName: '一班' } },
      } as ImMessage,
    ])
  tip(1)
  expect(noticed).not.toHaveBeenCalled()
  session.update(1, { teacher: 1 })
  for (const operationType of [1, 2, 3]) tip(operationType)
  expect(noticed.mock.calls).toEqual([
    ['进群推送', '陈晓-进入一班'],
    ['退群推送', '陈晓-退出一班'],
  ])
})
