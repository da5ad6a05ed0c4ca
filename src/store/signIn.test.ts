import { beforeEach, expect, test, vi } from 'vitest'
import * as pages from '@/phone/pages'
import { storage } from '@/phone/storage'
import { session } from './session'
import { endSession, openSignIn, returnFromSignIn } from './signIn'

const reLaunch = vi.spyOn(pages, 'reLaunch').mockReturnValue(true)
const navigateTo = vi.spyOn(pages, 'navigateTo').mockReturnValue(true)
const switchTab = vi.spyOn(pages, 'switchTab').mockReturnValue(true)
/** The page on top. */
const order = { route: 'pages1/user/orderForm/oderDetil', query: { id: '7' } } as unknown as pages.Page
vi.spyOn(pages, 'currentPage').mockReturnValue(order)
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
  session.start({ id: 1, token: 'two' })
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
  { reason: 'expired', wait: 0, query: { type: 1, from: expect.any(String) as string }, stays: keys },
  { reason: 'kickedOut', wait: 0, query: { from: expect.any(String) as string }, stays: keys },
  { reason: 'signOut', wait: 700, query: {}, stays: ['mobile', 'svip', 'exam3Cache1', 'exam3Cache11'] },
  { reason: 'deletion', wait: 0, query: {}, stays: ['exam3Cache11'] },
] as const)('$reason leads to the login page and leaves $stays', ({ reason, wait, query, stays }) => {
  endSession(reason)
  expect(session.user).toBeUndefined()
  if (wait) expect(reLaunch).not.toHaveBeenCalled()
  vi.advanceTimersByTime(wait)
  expect(reLaunch.mock.calls).toEqual([['pages/login/login', query]])
  expect(left()).toEqual(stays)
})

test('with an account goes what its owner has answered as a guest before', () => {
  session.start({ id: 5, tourist: 1 })
  storage.set('exam3Cache5', 'of the guest')
  session.start({ id: 1 })
  endSession('deletion')
  expect(storage.get('exam3Cache5')).toBeUndefined()
})

/** The query that the login page was opened with last. */
const carried = () => (navigateTo.mock.lastCall ?? reLaunch.mock.lastCall)![1] as pages.Query

test.each([
  ['somebody who looked around', () => endSession('signOut'), openSignIn, 2, true],
  ['somebody who had to sign in again', () => {}, () => endSession('expired'), 1, true],
  ['somebody else', () => {}, () => endSession('expired'), 2, false],
  ['somebody else, on a page that stayed open', () => endSession('guest'), openSignIn, 2, false],
])('the sign-in returns %s to the page it was opened from, or not', (_, before, leave, id, returns) => {
  before()
  leave()
  const query = carried()
  session.start({ id, token: 'new' })
  navigateTo.mockClear()
  returnFromSignIn(query)
  expect(switchTab).toHaveBeenCalledWith('pages/tabbar/index')
  expect(navigateTo.mock.calls).toEqual(returns ? [[order.route, order.query]] : [])
})
