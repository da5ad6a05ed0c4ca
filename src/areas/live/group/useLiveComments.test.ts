import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { events } from '@/phone/events'
import { messaging, MessagingFailure, notAMember, type ImMessage } from '@/phone/outside/messaging'
import { overlays } from '@/phone/overlays'
import { Page, pageKey } from '@/phone/pages/page'
import { store } from '@/store'
import { session } from '@/store/session'
import { markerFor } from './deletions'
import { useLiveComments, type LiveComments } from './useLiveComments'

const roles: Record<string, 'Owner' | 'Admin' | 'Member'> = { 1003: 'Owner', 2001: 'Admin', 1001: 'Member' }
const room = '9003'
let comments: LiveComments
let page: Page

const message = (ID: string, text = ID, from = '1004') =>
  ({ ID, from, to: room, type: 'TIMTextElem', payload: { text } }) as ImMessage

/** Delivers messages in one piece, and waits until they are shown. */
async function arrive(...batch: ImMessage[]): Promise<void> {
  events.emit('getImMsg', batch)
  await vi.advanceTimersByTimeAsync(1000)
}
const order = (target: string, from: string) => message(`order ${target}`, markerFor(message(target)), from)
const ids = () => comments.messages.value.map(({ ID }) => ID).filter(id => !id.startsWith('order'))

function enter(): void {
  page = new Page('pages/set/set', {}, {}, () => {})
  const app = createApp({ setup: () => void (comments = useLiveComments(room, '')), render: () => null })
  app.provide(pageKey, page)
  app.mount(document.createElement('div'))
  page.setMounted()
  page.place(true, true)
}
beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  session.start({ id: 1, mobile: '138' })
  store.imStatus = 1
  vi.spyOn(messaging, 'userID', 'get').mockReturnValue('1001')
  vi.spyOn(messaging, 'joinGroup').mockResolvedValue('JoinedSuccess')
  vi.spyOn(messaging, 'quitGroup').mockResolvedValue()
  vi.spyOn(messaging, 'getGroupOnlineMemberCount').mockResolvedValue(3)
  vi.spyOn(messaging, 'getGroupMemberProfile').mockImplementation(async (_, [userID = '']) => [
    {
      userID,
      nick: '',
      avatar: '',
      nameCard: '',
      role: roles[userID] ?? 'Member',
      joinTime: 0,
      muteUntil: 0,
    },
  ])
  enter()
})
afterEach(() => {
  page.close()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('students see the last twenty comments, teachers the last hundred; what was deleted counts, too', async () => {
  const many = Array.from({ length: 130 }, (_, n) => message(`m${n}`))
  await arrive(...many)
  expect([ids().length, ids().at(-1)]).toEqual([20, 'm129'])
  await arrive(order('gone before', '1001'))
  expect(ids()).toHaveLength(19)
  session.start({ id: 2, teacher: 1 })
  await arrive(...many)
  expect(ids()).toHaveLength(100)
})

test('only leaders of the group delete, one comment at a time, and for good', async () => {
  await arrive(message('a'), message('b'), message('c'))
  await arrive(order('a', '1001'))
  expect(ids()).toEqual(['a', 'b', 'c'])
  await arrive(order('a', '1001'), order('b', '2001'), order('c', '1003'))
  expect(ids()).toEqual(['a', 'c'])
  await arrive(message('b'), message('d'))
  expect(ids()).toEqual(['a', 'c', 'd'])
  vi.setSystemTime(Date.now() + 20_000)
  await arrive(message('b'))
  expect(ids()).toEqual(['a', 'c', 'd', 'b'])
})

test('a comment that is refused is not shown as said, and the reason is told', async () => {
  vi.spyOn(messaging, 'sendMessage').mockRejectedValue(new MessagingFailure(20001, '网络异常'))
  expect(await comments.say('在吗')).toBe(false)
  expect([ids(), overlays.modals.at(-1)?.content]).toEqual([[], '网络异常'])
})

test('somebody who speaks in a group that has put them out comes back and is heard', async () => {
  const sent = vi.spyOn(messaging, 'sendMessage').mockRejectedValueOnce(new MessagingFailure(notAMember, ''))
  sent.mockResolvedValueOnce(message('heard'))
  vi.mocked(messaging.joinGroup).mockClear()
  expect(await comments.say('在吗')).toBe(true)
  expect(messaging.joinGroup).toHaveBeenCalledExactlyOnceWith(room)
  expect([ids(), sent.mock.calls.map(([to]) => to)]).toEqual([['heard'], ['GROUP9003', 'GROUP9003']])
})

test('a comment whose reply gets lost is said again as the same one, also after being away', async () => {
  const sent = vi
    .spyOn(messaging, 'sendMessage')
    .mockRejectedValue(new MessagingFailure(0, '网络不稳定，请重试'))
  expect(await comments.say('在吗')).toBe(false)
  page.close()
  enter()
  sent.mockResolvedValue(message('heard'))
  expect(await comments.say('在吗')).toBe(true)
  expect(new Set(sent.mock.calls.map(([, , options]) => options?.ID)).size).toBe(1)
  await comments.say('在吗')
  expect(new Set(sent.mock.calls.map(([, , options]) => options?.ID)).size).toBe(2)
})
