import { beforeEach, expect, test, vi } from 'vitest'
import { messaging } from '@/phone/outside/messaging'
import * as pages from '@/phone/pages'
import { storage } from '@/phone/storage'
import { endSession, session } from './session'

const reLaunch = vi.spyOn(pages, 'reLaunch').mockReturnValue(true)
const logout = vi.spyOn(messaging, 'logout').mockResolvedValue()
const keys = ['ptAddress', 'keywordClass', 'mobile', 'svip', 'exam3Cache1', 'exam3Cache11']
const left = () => keys.filter(key => storage.get(key))

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  localStorage.clear()
  session.start({ id: 1, token: 'one' })
  for (const key of keys) storage.set(key, 'of user 1')
})

test('a user who returns finds their things again, another one does not', () => {
  endSession('expired')
  session.start({ id: '1', token: 'two' })
  expect(left()).toEqual(keys)

  endSession('expired')
  session.start({ id: 2, token: 'three' })
  expect(left()).toEqual(['exam3Cache1', 'exam3Cache11'])
})

test('fields are changed for the user they belong to, and for nobody else', () => {
  session.update(1, { userID: 'im1' })
  session.update(2, { userID: 'im2' })
  expect(storage.get('user')).toEqual({ id: 1, token: 'one', userID: 'im1' })
  endSession('guest')
  session.update(1, { userID: 'im1' })
  expect(storage.get('user')).toBeUndefined()
})

test.each([
  { reason: 'expired', wait: 0, query: { type: 1 }, stays: keys },
  { reason: 'kickedOut', wait: 0, query: {}, stays: keys },
  { reason: 'signOut', wait: 700, query: {}, stays: ['mobile', 'svip', 'exam3Cache1', 'exam3Cache11'] },
  { reason: 'deletion', wait: 0, query: {}, stays: ['exam3Cache11'] },
] as const)('$reason leads to the login page and leaves $stays', async ({ reason, wait, query, stays }) => {
  endSession(reason)
  expect(session.user).toBeUndefined()
  if (wait) expect(reLaunch).not.toHaveBeenCalled()
  vi.advanceTimersByTime(wait)
  expect(reLaunch.mock.calls).toEqual([['pages/login/login', query]])
  expect(left()).toEqual(stays)
  await vi.dynamicImportSettled()
  expect(logout).toHaveBeenCalledTimes(1)
})
