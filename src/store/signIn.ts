import { dropQuestions, modal, toast } from '@/phone/overlays'
import {
  currentPage,
  navigateTo,
  reLaunch,
  switchTab,
  type Query,
  type QueryInput,
  type Route,
} from '@/phone/pages'
import { storage } from '@/phone/storage'
import { openTarget } from '@/ui/openTarget'
import { parsed } from '@/utils/parsed'
import { ownKeys, privateKeys, session, type LoginUser } from './session'
import { removeRecords } from './userRecord'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The target of a tap that needed a sign-in first. */
    openAppToUrl: string
    /** True once somebody signed out or deleted the account: the login page then has nothing to swipe back to. */
    goindex: boolean
  }
}

const login = 'pages/login/login'

/** The page from which the sign-in was opened, and its user. It is passed on as text in the login page's query. */
interface Left {
  route: Route
  query: Query
  owner?: LoginUser['id']
}

/** The last user, while their pages are still open after the end of the session. */
let ownerBefore: LoginUser['id'] | undefined

function pageOnTop(): string | undefined {
  const page = currentPage()
  const owner = session.user?.id ?? ownerBefore
  const query = { ...page?.query, ...page?.choices }
  return page && JSON.stringify({ route: page.route, query, owner } satisfies Left)
}

/**
 * Opens the login page. Use it wherever a sign-in is needed:
 *
 *     if (!session.token) return openSignIn()
 *
 * After the sign-in, the page that was on top opens anew with the same query. So all that it needs must be in its query, in a
 * `page.choice` or in a `draft`. If another user signs in, the home tab opens instead.
 *
 * With a `query`, the login page closes all other pages. A page is returned to only if the query names one in `from`.
 */
export function openSignIn(query?: QueryInput): void {
  if (currentPage()?.route === login) return
  if (query) reLaunch(login, query)
  else navigateTo(login, { from: pageOnTop() })
}

/** For the login page after a sign-in: opens the home tab, and over it the page that the person came from. */
export function returnFromSignIn({ from, openApp }: Query): void {
  switchTab('pages/tabbar/index')
  if (openApp) return void openTarget(storage.get('openAppToUrl') ?? '')
  const left = parsed<Left>(from)
  if (!left || (left.owner ?? session.user!.id) !== session.user!.id) return
  if (!navigateTo(left.route, left.query)) switchTab(left.route)
}

interface Ending {
  /** Query of the login page that follows. Without one the page stays. */
  login?: () => QueryInput
  loginAfterMs?: number
  /** Stored values that are deleted, too: the phone may get another user. */
  forget?: string[]
  /** Deletes everything that the phone keeps of the person, answers included. */
  isFinal?: boolean
  also?: () => void
}

const endings: Record<'expired' | 'guest' | 'kickedOut' | 'signOut' | 'deletion', Ending> = {
  /** The service no longer takes the token. */
  expired: { login: () => ({ type: 1, from: pageOnTop() }) },
  /** The same, but the page asks again as a guest. */
  guest: {},
  /** The account signed in on another phone. */
  kickedOut: {
    login: () => ({ from: pageOnTop() }),
    also: () => void modal({ title: '该账号已在其他设备登录', showCancel: false }),
  },
  signOut: { login: () => ({}), loginAfterMs: 700, forget: privateKeys, also: () => toast('退出登录成功') },
  deletion: { login: () => ({}), forget: ownKeys, isFinal: true },
}

/** Ends the session, and opens the login page: once, even if several requests find the session ended. */
export function endSession(reason: keyof typeof endings): void {
  const ending = endings[reason]
  const id = session.user?.id
  const query = ending.login?.()
  session.end(ending.forget)
  ownerBefore = query ? undefined : (id ?? ownerBefore)
  if (ending.forget) storage.set('goindex', true)
  if (query) dropQuestions()
  ending.also?.()
  if (!query) return
  if (ending.loginAfterMs) setTimeout(openSignIn, ending.loginAfterMs, query)
  else openSignIn(query)
  // Last, because closing pages may still store something.
  if (ending.isFinal && id !== undefined) removeRecords(id)
}
