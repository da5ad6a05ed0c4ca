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
import { sameId } from '@/utils/sameId'
import { ownKeys, privateKeys, session, type LoginUser } from './session'
import { removeRecords } from './userRecord'

declare module '@/phone/storage' {
  interface StoredValues {
    /** What somebody tapped who was not signed in. */
    openAppToUrl: string
    /** True once somebody signed out or deleted the account: the login page then has nothing to swipe back to. */
    goindex: boolean
  }
}

const login = 'pages/login/login'

/** The page that somebody left to sign in, and whose it was. The login page carries it as a text. */
interface Left {
  route: Route
  query: Query
  owner?: LoginUser['id']
}

/** Whose pages are still open though they are signed out. */
let ownerBefore: LoginUser['id'] | undefined

function pageOnTop(): string | undefined {
  const page = currentPage()
  const owner = session.user?.id ?? ownerBefore
  return page && JSON.stringify({ route: page.route, query: page.query, owner } satisfies Left)
}

/**
 * The one way to the login page. Wherever somebody has to be signed in:
 *
 *     if (!session.token) return openSignIn()
 *
 * The sign-in returns by itself: the page that was on top opens anew over the home tab, with the query it had. So
 * whatever it needs must be in its query, and what was written on it in a `draft`. When the page was another person's,
 * who signs in lands on the home tab.
 *
 * With a `query` of its own the login page takes the place of everything, and nothing is returned to.
 */
export function openSignIn(query?: QueryInput): void {
  if (currentPage()?.route === login) return
  if (query) reLaunch(login, query)
  else navigateTo(login, { from: pageOnTop() })
}

/** For the login page, with its query: opens the home tab, and over it what the person was about to see. */
export function returnFromSignIn({ from, openApp }: Query): void {
  switchTab('pages/tabbar/index')
  if (openApp) return void openTarget(storage.get('openAppToUrl') ?? '')
  const left = parsed<Left>(from)
  if (!left || !sameId(left.owner ?? session.user!.id, session.user!.id)) return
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
    login: () => ({}),
    also: () => void modal({ title: '该账号已在其他设备登录', showCancel: false }),
  },
  signOut: { login: () => ({}), loginAfterMs: 700, forget: privateKeys, also: () => toast('退出登录成功') },
  deletion: { login: () => ({}), forget: ownKeys, isFinal: true },
}

/** The one way out of a session: forgets the user, and leads to the login page once, however many ask for it. */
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
  // The pages are closed by now, and keep nothing any more.
  if (ending.isFinal && id !== undefined) removeRecords(id)
}
