import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, nextTick, type App } from 'vue'
import {
  messaging,
  MessagingFailure,
  refused,
  type ImMessage,
  type MessagePage,
} from '@/phone/outside/messaging'
import { events } from '@/phone/outside/messaging/connection'
import { overlays } from '@/phone/overlays'
import { Page, pageKey } from '@/phone/pages/page'
import { keptFiles } from '@/phone/keptFiles'
import { store } from '@/store'
import { bus } from '@/store/bus'
import { session } from '@/store/session'
import type { ChatKindName } from './openChat'
import { removeUnsent } from './outbox'
import { useChat } from './useChat'

const { connected } = vi.hoisted(() => ({ connected: vi.fn(async () => true) }))
vi.mock('@/store/messaging', () => ({ connected }))

const message = (ID: string, time = 0, conversationID = 'GROUP8') =>
  ({
    ID,
    time,
    conversationID,
    clientTime: -time,
    type: 'TIMTextElem',
    payload: { text: ID },
    flow: 'in',
  }) as ImMessage
const list = (...ids: string[]) => ids.map(ID => message(ID))

/** What the service answers when it is asked for messages, in turn. */
let pages: Promise<MessagePage>[]
const answer = (messageList: ImMessage[], nextReqMessageID = '') =>
  pages.push(Promise.resolve({ messageList, nextReqMessageID }))

const settle = () => vi.advanceTimersByTimeAsync(200)
const texts = (chat: ReturnType<typeof useChat>) =>
  chat.rows.value.map(({ message }) => (message.payload as { text: string }).text).join('')

let page: Page
const opened: App[] = []
async function open(kind: ChatKindName = 'group'): Promise<ReturnType<typeof useChat>> {
  let chat!: ReturnType<typeof useChat>
  page = new Page('pages/set/set', {}, {}, () => {})
  const app = createApp({ setup: () => void (chat = useChat(kind, '8', '一班')), render: () => null })
  opened.push(app)
  app.provide(pageKey, page)
  app.mount(document.createElement('div'))
  page.place(true, true)
  page.setMounted()
  await settle()
  return chat
}

/** The person has been on another page. */
function comeBack(): void {
  page.place(false, true)
  page.place(true, true)
}

const sendMessage = vi.spyOn(messaging, 'sendMessage')
const setRead = vi.spyOn(messaging, 'setMessageRead')

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  session.start({ id: 1, nickname: '林小雨', userID: '1001' })
  store.imStatus = 1
  pages = []
  vi.spyOn(messaging, 'getMessageList').mockImplementation(() => pages.shift()!)
  vi.spyOn(messaging, 'getMyProfile').mockResolvedValue({ userID: '1001', nick: '林小雨', avatar: '' })
  vi.spyOn(messaging, 'getGroupMemberProfile').mockResolvedValue([])
  setRead.mockReset().mockResolvedValue()
  sendMessage.mockReset()
})
afterEach(() => {
  for (const app of opened.splice(0)) app.unmount()
  vi.useRealTimers()
})

test('a late page neither loses nor doubles what has come meanwhile', async () => {
  answer(list('a', 'b'))
  const chat = await open()
  let reply!: (page: MessagePage) => void
  pages.push(new Promise(resolve => (reply = resolve)))
  comeBack()
  await settle()
  bus.emit('received', [...list('c'), message('x', 0, 'GROUP9')])
  bus.emit('received', list('d'))
  await settle()
  reply({ messageList: list('b', 'c'), nextReqMessageID: 'b' })
  await settle()
  expect(texts(chat)).toBe('bcd')

  answer(list('a'))
  await chat.older()
  await chat.older()
  expect([texts(chat), overlays.toast?.text]).toEqual(['abcd', '没有更多消息了'])
})

test('older messages stay when the connection comes back, but whoever comes back begins at the end', async () => {
  answer(list('c', 'd'), 'c')
  const chat = await open()
  answer(list('a', 'b'), 'a')
  await chat.older()
  const reconnect = async (...ids: string[]) => {
    store.imStatus = 2
    await settle()
    answer(list(...ids), ids[0])
    store.imStatus = 1
    await settle()
    return texts(chat)
  }
  expect(await reconnect('d', 'e')).toBe('abcde')
  answer(list('0'))
  await chat.older()
  expect(texts(chat)).toBe('0abcde')
  expect(await reconnect('x', 'y'), 'nobody knows what is missing between').toBe('xy')
  answer(list('w'), 'w')
  await chat.older()
  answer(list('x', 'y'), 'x')
  comeBack()
  await settle()
  expect(texts(chat)).toBe('xy')
})

test('a lost reply is made up for without anybody asking, a refusal is not asked for again', async () => {
  const failWith = (code: number) => pages.push(Promise.reject(new MessagingFailure(code, '')))
  failWith(0)
  const chat = await open()
  expect(chat.newest.state.value).toBe('failed')
  answer(list('a'))
  await vi.advanceTimersByTimeAsync(5000)
  expect(texts(chat)).toBe('a')
  failWith(10007)
  comeBack()
  await vi.advanceTimersByTimeAsync(60_000)
  expect([chat.newest.failure.value?.code, pages]).toEqual([10007, []])
})

test('an answer that is heard before its question has been confirmed stands below it', async () => {
  answer([])
  const chat = await open()
  bus.emit('received', [{ ...message('b'), sequence: 2 }])
  bus.emit('msgSend', { ...message('a'), sequence: 1 })
  await settle()
  expect(texts(chat)).toBe('ab')
})

test('what arrived long ago, though its reply comes only now, waits for its older page', async () => {
  answer([message('c', 5), message('d', 6)], 'c')
  const chat = await open()
  bus.emit('msgSend', message('a', 1))
  await settle()
  expect(texts(chat)).toBe('cd')
  answer([message('a', 1), message('b', 2)])
  await chat.older()
  expect(texts(chat)).toBe('abcd')
})

test('older messages of a chat of two stand by the sender’s clock, those of one second as they came', async () => {
  answer([message('e')], 'e')
  const chat = await open('single')
  answer([message('c', 1), message('d', 1), message('a', 3), message('b', 2)])
  await chat.older()
  expect(texts(chat)).toBe('abcde')
})

test('a lively group keeps its newest 101, and what had to go comes back as an older page', async () => {
  answer(list('first'))
  const chat = await open()
  bus.emit(
    'received',
    Array.from({ length: 150 }, (_, n) => message(`m${n}`)),
  )
  await settle()
  const rows = chat.rows.value
  expect([rows.length, rows[0]!.message.ID, rows.at(-1)!.message.ID]).toEqual([101, 'm49', 'm149'])
  answer(list('m47', 'm48'))
  await chat.older()
  expect(vi.mocked(messaging.getMessageList).mock.lastCall![1]).toMatchObject({ nextReqMessageID: 'm49' })
  expect(chat.rows.value).toHaveLength(103)
})

test('only what is seen counts as read, at most once a second', async () => {
  answer([])
  await open()
  await vi.advanceTimersByTimeAsync(2000)
  setRead.mockClear()
  for (let n = 0; n < 10; n++) bus.emit('received', list(`a${n}`))
  expect(setRead).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(5000)
  expect(setRead).toHaveBeenCalledTimes(2)
  page.place(false, true)
  bus.emit('received', list('b'))
  await vi.advanceTimersByTimeAsync(5000)
  expect(setRead).toHaveBeenCalledTimes(2)
  answer([])
  page.place(true, true)
  await settle()
  expect(setRead).toHaveBeenCalledTimes(3)
  bus.emit('received', list('c'))
  page.place(false, true) // it counts as seen, also when the page is left at once
  expect(setRead).toHaveBeenCalledTimes(4)

  setRead.mockRejectedValueOnce(new MessagingFailure(0, ''))
  answer([])
  page.place(true, true)
  await vi.advanceTimersByTimeAsync(5000)
  page.place(false, true)
  expect(setRead, 'one that was lost is told again').toHaveBeenCalledTimes(6)
})

test('what could not be sent waits in its chat, and is sent again under its id', async () => {
  answer(list('a'))
  const chat = await open()
  sendMessage.mockRejectedValueOnce(new MessagingFailure(10017, ''))
  await chat.send({ type: 'TIMTextElem', payload: { text: 'b' } })
  expect([texts(chat), overlays.toast?.text]).toEqual(['ab', '您已被群主/管理员禁言'])
  const [ID = ''] = chat.unsent.value.keys()
  expect(chat.unsent.value.get(ID)!.state).toBe('failed')

  answer(list('a'))
  const again = await open()
  expect(texts(again)).toBe('ab')
  sendMessage.mockRejectedValueOnce(new MessagingFailure(0, ''))
  page.place(false, true)
  await again.resend(ID)
  expect(overlays.toast?.text, 'somebody who has left the chat would not see it there').toBe('消息发送失败')
  sendMessage.mockImplementation(async (_, content) => ({ ...message(ID), ...content }) as ImMessage)
  await again.resend(ID)
  await settle()
  expect(sendMessage.mock.calls.map(([, , options]) => options?.ID)).toEqual([ID, ID, ID])
  expect([texts(again), again.unsent.value.size]).toEqual(['ab', 0])
})

test('a message whose reply was lost is not shown twice once it is seen to have arrived', async () => {
  answer([])
  const chat = await open()
  sendMessage.mockRejectedValueOnce(new MessagingFailure(0, ''))
  await chat.send({ type: 'TIMTextElem', payload: { text: 'b' } })
  const [ID = ''] = chat.unsent.value.keys()
  answer([{ ...message(ID), payload: { text: 'b' } } as ImMessage])
  await chat.newest.load()
  await nextTick()
  expect([texts(chat), chat.unsent.value.size]).toEqual(['b', 0])
})

test('what is written before the client is there waits for it', async () => {
  answer([])
  const chat = await open()
  let connect!: (now: boolean) => void
  connected.mockReturnValueOnce(new Promise(resolve => (connect = resolve)))
  sendMessage.mockImplementation(
    async (_, content, given) => ({ ...message(given!.ID!), ...content }) as ImMessage,
  )
  void chat.send({ type: 'TIMTextElem', payload: { text: 'b' } })
  await settle()
  expect([texts(chat), sendMessage.mock.calls.length]).toEqual(['b', 0])
  connect(true)
  await settle()
  expect(sendMessage).toHaveBeenCalledTimes(1)
})

test('nobody gets what is deleted before it is known to have arrived', async () => {
  answer([])
  const chat = await open()
  const recall = vi
    .spyOn(messaging, 'revokeMessage')
    .mockImplementation(async message => events.emit('messageRevoked', message))
  const recalled = () => recall.mock.calls.map(([{ ID }]) => ID)
  let arrive!: (sent: ImMessage) => void
  sendMessage.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)))
  void chat.send({ type: 'TIMTextElem', payload: { text: 'b' } })
  await settle()
  const { message: own } = chat.rows.value[0]!
  chat.callOff(own)
  expect([chat.rows.value, sendMessage.mock.lastCall![2]!.signal!.aborted]).toEqual([[], true])
  expect(recalled(), 'it could overtake the message').toEqual([])
  arrive(own)
  await settle()
  expect(recalled()).toEqual([own.ID])

  // Its reply is lost, and so is the one to its recall; then the service is busy. It is asked until it has answered.
  sendMessage.mockRejectedValueOnce(new MessagingFailure(0, ''))
  answer([])
  await chat.send({ type: 'TIMTextElem', payload: { text: 'c' } })
  const { message: lost } = chat.rows.value.at(-1)!
  recall.mockRejectedValueOnce(new MessagingFailure(0, ''))
  recall.mockRejectedValueOnce(new MessagingFailure(refused, '系统繁忙'))
  chat.callOff(lost)
  answer([lost])
  await chat.newest.load()
  expect(chat.rows.value.filter(({ content }) => content)).toEqual([])
  await vi.advanceTimersByTimeAsync(60_000)
  expect(recalled()).toEqual([own.ID, lost.ID, lost.ID, lost.ID])
})

test('texts that were not sent outlive the app, for their person only', async () => {
  answer([])
  const chat = await open()
  sendMessage.mockReturnValue(new Promise(() => {}))
  void chat.send({ type: 'TIMTextElem', payload: { text: 'b' } })
  vi.resetModules()
  const { outbox } = await import('./outbox')
  expect(outbox(1).unsent.value).toMatchObject([{ state: 'failed', message: { payload: { text: 'b' } } }])
  expect(outbox(2).unsent.value).toEqual([])
})

test('an account that is deleted leaves no messages that wait to be sent, nor their files', async () => {
  answer([])
  const chat = await open()
  const removeFile = vi.spyOn(keptFiles, 'remove').mockResolvedValue(undefined)
  sendMessage.mockReturnValue(new Promise(() => {}))
  void chat.send({ type: 'TIMTextElem', payload: { text: 'b' } })
  await settle()
  const { ID } = chat.rows.value[0]!.message
  removeUnsent(1)
  await settle()
  expect(chat.rows.value).toEqual([])
  expect(removeFile).toHaveBeenCalledWith(expect.stringContaining(ID))
})

test('a notice names its sender also before the messaging has told their profile', async () => {
  vi.spyOn(messaging, 'getMyProfile').mockReturnValue(new Promise(() => {}))
  sendMessage.mockReturnValue(new Promise(() => {}))
  answer([])
  const chat = await open('single')
  void chat.send({ type: 'TIMTextElem', payload: { text: '早' } })
  await settle()
  const { title, extension } = sendMessage.mock.lastCall![2].offlinePushInfo!
  expect([title, extension]).toEqual(['林小雨', '{"entity":{"name":"林小雨","id":"1001","type":"single"}}'])
})
