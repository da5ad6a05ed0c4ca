import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import * as pages from '@/phone/pages'
import { Page, pageKey } from '@/phone/pages/page'
import { storage } from '@/phone/storage'
import * as requests from './requests'
import type { LiveItem, LivePlayData } from './types'
import { useLiveEntry, type LiveEntry } from './useLiveEntry'

vi.mock('./requests')
const opened = vi.spyOn(pages, 'navigateTo').mockReturnValue(true)

const locked = { id: 1, type: 1, buy_status: 0, live_status: 1 } as LiveItem
const free = { id: 3, type: 2, buy_status: 0, live_status: 1 } as LiveItem
const refusal = { code: 0, msg: '直播间密码错误', data: null }
let room: LiveEntry

beforeEach(() => {
  vi.useFakeTimers()
  // "slow" takes its time, only "right" is let in.
  vi.mocked(requests.playData).mockImplementation(async (id, pwd = 'right') => {
    await new Promise(done => setTimeout(done, pwd.includes('slow') ? 3000 : 100))
    return pwd.includes('right') ? ({ live_status: 1, chat_id: String(id) } as LivePlayData) : refusal
  })
  const page = new Page('pages/set/set', {}, {}, () => {})
  page.place(true, true)
  const app = createApp({ setup: () => void (room = useLiveEntry()), render: () => null })
  app.provide(pageKey, page)
  app.mount(document.createElement('div'))
})
afterEach(() => {
  vi.useRealTimers()
  opened.mockClear()
})
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)

test('a password that was called off opens nothing, and says nothing in the next dialog', async () => {
  room.open(locked)
  void room.tryPassword('slow right')
  room.passwordAsked.value = false
  await wait(3000)
  expect(opened).not.toHaveBeenCalled()

  room.open(locked)
  void room.tryPassword('slow wrong')
  room.passwordAsked.value = false
  room.open(locked)
  await wait(3000)
  expect(room.isRefused.value).toBe(false)
  const isIn = room.tryPassword('right')
  await wait(100)
  expect([await isIn, opened.mock.calls.length]).toEqual([true, 1])
})

test('a wrong password is told, and the next one may be right', async () => {
  room.open(locked)
  for (const password of ['wrong', 'right']) {
    const isIn = room.tryPassword(password)
    await wait(100)
    expect([await isIn, room.isRefused.value]).toEqual(password === 'right' ? [true, false] : [false, true])
  }
})

test('the room that is opened is the one that was tapped last', async () => {
  room.open(locked)
  void room.tryPassword('slow right')
  room.passwordAsked.value = false
  room.open(free)
  room.open(free)
  await wait(3000)
  expect(opened).toHaveBeenCalledOnce()
  expect(storage.get('live_play_data')).toMatchObject({ chat_id: '3' })
})
