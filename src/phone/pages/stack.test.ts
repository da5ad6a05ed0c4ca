import { beforeEach, expect, test, vi } from 'vitest'
import { cutNetwork } from '../network'
import { modal } from '../overlays'
import type { Page } from './page'
import {
  beforeNavigation,
  currentPage,
  goBack,
  navigateTo,
  openPath,
  preload,
  redirectTo,
  reLaunch,
  screen,
  setForeground,
  startPages,
  staysOffline,
  switchTab,
} from './stack'
import type { Route } from './types'

const route = (name: string) => name as Route
const [home, mine, list, detail] = ['tabs/home', 'tabs/mine', 'shop/list', 'shop/detail'].map(route) as [
  Route,
  Route,
  Route,
  Route,
]

const late = route('shop/late')

startPages({
  routes: {
    [home]: { tab: true, quit: true },
    [mine]: { tab: true, quit: true },
    [list]: {},
    [detail]: {},
    [late]: {},
  },
  defaultTitle: 'App',
  tabs: [],
  contentOf: async () => ({ component: {} }),
  waiting: () => null,
  lookOf: () => ({
    pageClass: '',
    navigationBar: { text: '', background: '' },
    tabBar: { text: '', background: '' },
  }),
})

const open = () => screen.stack.map(page => page.route)

function watched(page: Page): string[] {
  const seen: string[] = []
  page.setMounted()
  page.onShow(() => seen.push('show'))
  page.onHide(() => seen.push('hide'))
  page.onUnload(() => seen.push('unload'))
  return seen
}

beforeEach(() => {
  vi.useFakeTimers()
  reLaunch(home)
})

test('a navigation that cannot be made changes nothing', () => {
  navigateTo(list)
  const before = [...screen.stack]
  for (const failed of [
    () => navigateTo(route('no/such/page')),
    () => navigateTo(mine),
    () => redirectTo(mine),
    () => switchTab(detail),
    () => reLaunch(route('no/such/page')),
  ]) {
    expect(failed()).toBe(false)
    expect([...screen.stack]).toEqual(before)
  }
})

test('covered pages and other tabs stay; redirect replaces the top page only', () => {
  const homePage = currentPage()!
  const seen = watched(homePage)
  navigateTo(list)
  redirectTo(detail)
  expect(open()).toEqual([home, detail])
  goBack()
  expect(currentPage()).toBe(homePage)

  switchTab(mine)
  switchTab(home)
  expect(currentPage()).toBe(homePage)
  expect(seen).toEqual(['hide', 'show', 'hide', 'show'])

  reLaunch(list)
  expect(seen.slice(4)).toEqual(['hide', 'unload'])
})

test('queries arrive as they were given, and missing values do not travel', () => {
  navigateTo(detail, { name: 'A&id=2#%', id: 7, year: undefined })
  expect(currentPage()!.query).toEqual({ name: 'A&id=2#%', id: '7' })
})

test('a closed page neither goes on counting nor closes the page above it', () => {
  navigateTo(list)
  const page = currentPage()!
  const run = vi.fn()
  page.later(1000, run)
  page.every(100, run)
  page.leaveLater(500)
  navigateTo(detail)
  vi.advanceTimersByTime(600)
  expect(open()).toEqual([home, list, detail])
  expect(run).toHaveBeenCalledTimes(6)

  goBack(2)
  vi.advanceTimersByTime(1000)
  expect(run).toHaveBeenCalledTimes(6)
})

test('a page that was to close while another one covered it closes when the person is back', async () => {
  navigateTo(list)
  const page = currentPage()!
  page.setMounted()
  page.leaveLater(500)
  navigateTo(detail)
  await vi.advanceTimersByTimeAsync(600)
  expect(open()).toEqual([home, list, detail])

  goBack()
  await page.untilSeen()
  await vi.advanceTimersByTimeAsync(0)
  expect(open()).toEqual([home])
})

test('what a page asks while it is about to close is asked on no other page', async () => {
  navigateTo(list)
  currentPage()!.leaveLater(500)
  const isConfirmed = modal({ title: '删除订单' })
  vi.advanceTimersByTime(500)
  expect(await isConfirmed).toBe(false)
})

test('coming back to a page is something else than opening it', () => {
  const returned = vi.fn()
  navigateTo(list)
  const page = currentPage()!
  page.onReturn(returned)
  navigateTo(detail) // before the page was there to be seen
  page.setMounted()
  goBack()
  expect(returned).toHaveBeenCalledTimes(0)
  setForeground(false)
  setForeground(true)
  expect(returned).toHaveBeenCalledTimes(1)
})

test('a page may refuse to be closed, and hears when the app is left', () => {
  navigateTo(list)
  const seen = watched(currentPage()!)
  setForeground(false)
  setForeground(true)
  expect(seen).toEqual(['hide', 'show'])

  currentPage()!.onBackPress(from => from === 'person')
  expect(goBack(1, 'person')).toBe(false)
  expect(goBack()).toBe(true)
})

test('without a network what holds work stays, and so does the way back from it', async () => {
  await preload([home])
  reLaunch(home)
  navigateTo(list)
  navigateTo(detail)
  currentPage()!.staysOffline = true
  cutNetwork(true)
  goBack()
  expect(staysOffline()).toBe(true)
  goBack()
  expect([open(), staysOffline()]).toEqual([[home], true])
  cutNetwork(false)
  expect(staysOffline()).toBe(false)
})

test('a request that another page has lost does not close a page whose code is on its way', async () => {
  await preload([home])
  reLaunch(home)
  navigateTo(late)
  expect(staysOffline()).toBe(true)
  await preload([late])
  expect(staysOffline()).toBe(false)
})

test('whoever listens before a navigation may go elsewhere instead', () => {
  reLaunch(list)
  beforeNavigation(kind => kind === 'navigateBack' && screen.stack.length === 1 && reLaunch(home))
  goBack()
  expect(open()).toEqual([home])
})

test('targets that come as text', () => {
  navigateTo(list)
  for (const [target, path, query] of [
    ['/shop/detail?id=1&name=a=b', detail, { id: '1', name: 'a=b' }],
    ['detail?urls=https://x.cn/?a=1&b=2', detail, { urls: 'https://x.cn/?a=1&b=2' }],
    ['./list', list, {}],
    ['../shop/detail', detail, {}],
  ] as const) {
    expect(openPath(target)).toBe(true)
    expect([currentPage()!.route, currentPage()!.query]).toEqual([path, query])
  }
})
