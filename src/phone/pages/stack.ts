import { computed, reactive, shallowReactive, type Component } from 'vue'
import { wantsStillness } from '../device'
import { fetchLostCode } from '../lostCode'
import { isOffline } from '../network'
import { asksSomething, cancelQuestion } from '../overlays'
import { Page, type BackFrom } from './page'
import { readTarget } from './target'
import type { Navigation, PageContent, PageStyle, Query, QueryInput, Route, TabItem } from './types'

interface StackOptions {
  routes: Readonly<Record<string, PageStyle>>
  defaultTitle: string
  tabs: readonly TabItem[]
  /** Fetches the code of a page. */
  contentOf(route: Route): Promise<PageContent>
  /** What stands on a page until its code is there. */
  waiting: Component
  lookOf(style?: PageStyle): PageLook
}

interface BarColors {
  text: string
  background: string
}

/** The colours the app's bars have at the moment, and the class its pages carry. */
interface PageLook {
  pageClass: string
  navigationBar: BarColors
  tabBar: BarColors
}

let options: StackOptions

/** The open pages, the top one last. */
const stack = shallowReactive<Page[]>([])
/** Tab pages live on while another tab is shown. */
const tabPages = shallowReactive(new Map<Route, Page>())
/** Pages that are closed and still slide out of sight. */
const leaving = shallowReactive<Page[]>([])
const loaded = new Map<Route, PageContent>()

export const tabBar = reactive({ hidden: false })
/** False while the person uses another app. */
const app = shallowReactive({ foreground: true })

export const screen = {
  stack,
  leaving,
  top: computed(() => stack.at(-1)),
  all: computed(() => [...new Set([...tabPages.values(), ...stack, ...leaving])]),
  get options() {
    return options
  },
}

const interceptors: ((kind: Navigation) => void)[] = []

/** Called before every navigation that the app's code asks for. */
export function beforeNavigation(run: (kind: Navigation) => void): void {
  interceptors.push(run)
}

function announce(kind: Navigation): void {
  for (const run of interceptors) run(kind)
}

export function startPages(given: StackOptions): void {
  options = given
  // Tabs are never closed, and would keep the mark for ever.
  addEventListener('online', () => tabPages.forEach(page => (page.staysOffline = false)))
}

export function currentPage(): Page | undefined {
  return stack.at(-1)
}

/** The one that the page on top goes back to. */
export function pageBeneath(): Page | undefined {
  return stack.at(-2)
}

export function pageCount(): number {
  return stack.length
}

/**
 * Whether a page is open, on top or beneath, that a lost network must not close. A page whose code is still loading counts
 * as one, as it can't say so yet.
 */
export function staysOffline(): boolean {
  return stack.some(page => page.staysOffline || !page.content.value)
}

function asQuery(input: QueryInput): Query {
  const given = Object.entries(input).filter(([, value]) => value !== undefined && value !== null)
  return Object.fromEntries(given.map(([key, value]) => [key, String(value)]))
}

/** Loads the code of pages that are likely to be opened next, so that they open at once. */
export async function preload(routes: readonly Route[]): Promise<void> {
  for (const route of routes) await load(route).catch(() => {})
}

async function load(route: Route): Promise<PageContent> {
  const known = loaded.get(route)
  if (known) return known
  const content = await options.contentOf(route)
  loaded.set(route, content)
  return content
}

function createPage(route: Route, query: Query): Page {
  const style = options.routes[route]!
  const page = new Page(route, style, query, () => goBack())
  page.title.value = style.title ?? options.defaultTitle
  const known = loaded.get(route)
  if (known) page.content.value = known
  else void showContent(page)
  return page
}

/** The page's frame is on the screen at once; its content follows when its code is there. */
export async function showContent(page: Page): Promise<void> {
  try {
    if (page.missing.value) await fetchLostCode()
    page.content.value = await load(page.route)
    page.missing.value = false
  } catch (error) {
    if (import.meta.env.DEV) console.error(error)
    page.missing.value = true
  }
}

/** Puts `next` in place of the open pages, closes those that are gone and tells the others where they stand. */
function replaceStack(next: Page[], slideOut = false): void {
  const kept = new Set([...next, ...tabPages.values()])
  const gone = stack.filter(page => !kept.has(page))
  const before = stack.at(-1)
  before?.place(false, app.foreground)
  // Whoever leaves work without a network would otherwise meet the error page instead of the page beneath.
  if (isOffline() && gone.some(page => page.staysOffline)) next.at(-1)!.staysOffline = true
  stack.splice(0, stack.length, ...next)
  for (const page of gone.reverse()) page.close()
  if (slideOut && before?.closed && !wantsStillness()) leaving.push(before)
  stack.at(-1)?.place(true, app.foreground)
}

export function finishLeaving(page: Page): void {
  const at = leaving.indexOf(page)
  if (at >= 0) leaving.splice(at, 1)
}

function open(kind: 'navigateTo' | 'redirectTo', route: Route, input: QueryInput): boolean {
  const query = asQuery(input)
  announce(kind)
  const style = options.routes[route]
  if (!style || style.tab) return false
  const below = kind === 'navigateTo' ? stack : stack.slice(0, -1)
  const page = createPage(route, query)
  page.arriving.value = kind === 'navigateTo' && !wantsStillness()
  replaceStack([...below, page])
  return true
}

/** Opens a page on top. Tells whether it could; a navigation that fails changes nothing. */
export function navigateTo(route: Route, query: QueryInput = {}): boolean {
  return open('navigateTo', route, query)
}

/** Opens a page in place of the top one. */
export function redirectTo(route: Route, query: QueryInput = {}): boolean {
  return open('redirectTo', route, query)
}

/** Opens a page anew in its place, after it has failed. */
export function reopen(page: Page): void {
  const next = createPage(page.route, page.query)
  if (tabPages.get(page.route) === page) tabPages.set(page.route, next)
  replaceStack(stack.map(open => (open === page ? next : open)))
}

/** Shows a tab page as it was left, and closes every page above the tabs. */
export function switchTab(route: Route): boolean {
  announce('switchTab')
  if (!options.routes[route]?.tab) return false
  const page = tabPages.get(route) ?? createPage(route, {})
  tabPages.set(route, page)
  if (page !== stack.at(-1)) replaceStack([page])
  return true
}

/** Closes every page, tabs included, and starts again with this one. */
export function reLaunch(route: Route, input: QueryInput = {}): boolean {
  const query = asQuery(input)
  announce('reLaunch')
  const style = options.routes[route]
  if (!style) return false
  const idleTabs = [...tabPages.values()].filter(page => !stack.includes(page))
  tabPages.clear()
  const page = createPage(route, query)
  if (style.tab) tabPages.set(route, page)
  replaceStack([page])
  for (const tab of idleTabs) tab.close()
  return true
}

/** Closes the top page, unless it keeps itself open or is the only one. */
export function goBack(pages = 1, from: BackFrom = 'page', slideOut = true): boolean {
  const top = stack.at(-1)
  if (from === 'person' && asksSomething()) {
    cancelQuestion()
    return false
  }
  if (top?.refusesBack(from)) return false
  announce('navigateBack')
  if (stack.length < 2 || top !== stack.at(-1)) return false
  replaceStack(stack.slice(0, Math.max(1, stack.length - pages)), slideOut)
  return true
}

const byKind = { navigateTo, redirectTo, reLaunch }

/**
 * Opens one of our pages by a target that came as text: "/route?key=value", or a path relative to the page on top.
 * `extra` joins the query that the text brings.
 */
export function openPath(
  target: string,
  extra: QueryInput = {},
  kind: keyof typeof byKind = 'navigateTo',
): boolean {
  const { path, query } = readTarget(target, stack.at(-1)?.route ?? '')
  return byKind[kind](path as Route, { ...query, ...extra })
}

/** The person changed to another app, or came back. */
export function setForeground(foreground: boolean): void {
  app.foreground = foreground
  stack.at(-1)?.place(true, foreground)
}

/**
 * Also on pages that were covered or left while they loaded: nothing else would stop them there. Answers whether the person
 * still waits on the page on top.
 */
export function stopPullDownRefresh(): boolean {
  const isAwaited = stack.at(-1)?.refreshing.value ?? false
  for (const page of screen.all.value) page.stopRefresh()
  return isAwaited
}
