import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as pages from '@/phone/pages'
import { session } from '@/store/session'
import { openPushedChat } from './pushTap'

const opened = vi.spyOn(pages, 'navigateTo').mockReturnValue(true)
const tap = (notification: string) => openPushedChat(new CustomEvent('pushtap', { detail: { notification } }))

beforeEach(() => {
  session.start({ id: 1, token: 'a' })
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

test('a tapped notification opens its chat two seconds later', () => {
  tap(JSON.stringify({ entity: { type: 'single', id: 15, name: '周老师' } }))
  tap(JSON.stringify({ entity: { type: 'group', id: 8, name: 'A&id=9' } }))
  for (const unreadable of ['', 'null', '{}', '{"entity":']) tap(unreadable)
  vi.advanceTimersByTime(1999)
  expect(opened).not.toHaveBeenCalled()
  vi.runAllTimers()
  expect(opened.mock.calls).toEqual([
    ['pages1/SingleChat/SingleChat', { id: 'C2C15', toid: 15 }],
    ['pages1/groupChat/groupChat', { id: 'GROUP8', toid: 8, name: 'A&id=9' }],
  ])
})
