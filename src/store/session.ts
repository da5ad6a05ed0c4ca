import { shallowRef } from 'vue'
import { dropQuestions, modal, toast } from '@/phone/overlays'
import { currentPage, reLaunch, type QueryInput } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { setPage } from '@/ui/setPage'
import { imLogout } from './imLogout'
import { removeRecords } from './userRecord'

/** The signed-in user, as the sign-in reply gave it. */
export interface LoginUser {
  id: number | string
  token?: string
  tourist?: number | string
  nickname?: string
  avatar?: string
  mobile?: string
  basic_type?: number | string
  svip?: number | string
  teacher?: number | string
  im_account?: string
  plat_form?: string
  /** Account and signature of the messaging service. */
  userID?: string
  userSig?: string
}

declare module '@/phone/storage' {
  interface StoredValues {
    user: LoginUser
    /** Whose private records the phone holds. */
    lastUserId: string
    /** The number of the last password login. */
    mobile: string
    /** True once somebody signed out or deleted the account: the login page then has nothing to swipe back to. */
    goindex: boolean
  }
}

/**
 * What a user leaves on the phone for their eyes only, such as an address and searches. Answers lie under
 * keys with the user's id instead, and wait there until they return.
 */
const privateKeys = ['ptAddress', 'userInfo', 'keywordClass', 'searchRrcord', 'complaintDetail']
/** And what waits for a user who only signed out: the number to sign in with, their look, their study plan. */
const ownKeys = [...privateKeys, 'mobile', 'svip', 'curPlanName']

const user = shallowRef(storage.get('user'))
addEventListener('storage', event => {
  if (event.key !== 'user' && event.key !== null) return
  const before = user.value?.id
  user.value = storage.get('user')
  // Another window of the browser has changed hands. What is open here belongs to the person before.
  if (String(before) !== String(user.value?.id)) location.reload()
})

/** The one owner of the signed-in user. */
export const session = {
  get user(): Readonly<LoginUser> | undefined {
    return user.value
  },

  get token(): string | undefined {
    return user.value?.token
  },

  /** Keeps the user of a sign-in reply, and forgets what another one left here. */
  start(next: LoginUser): void {
    if (storage.get('lastUserId') !== String(next.id)) forget(...ownKeys)
    storage.set('lastUserId', String(next.id))
    storage.set('user', next)
    user.value = next
  },

  /** Changes fields of the user `id`; does nothing when somebody else, or nobody, is signed in by now. */
  update(id: LoginUser['id'] | undefined, fields: Partial<LoginUser>): void {
    const stored = storage.get('user')
    if (!stored || id === undefined || String(stored.id) !== String(id)) return
    user.value = { ...stored, ...fields }
    storage.set('user', user.value)
  },
}

function forget(...keys: string[]): void {
  for (const key of keys) storage.remove(key)
}

interface Ending {
  /** Query of the login page that follows. Without one the page stays. */
  login?: QueryInput
  /** Milliseconds until then. */
  wait?: number
  /** What is forgotten with the user, who leaves for good or hands the phone on. */
  forget?: string[]
  /** Nothing is left of the person, their answers neither. */
  isFinal?: boolean
  also?: () => void
}

const endings: Record<'expired' | 'guest' | 'kickedOut' | 'signOut' | 'deletion', Ending> = {
  /** The service no longer takes the token. */
  expired: { login: { type: 1 }, also: setPage },
  /** The same, but the page asks again as a guest. */
  guest: {},
  /** The account signed in on another phone. */
  kickedOut: { login: {}, also: () => void modal({ title: '该账号已在其他设备登录', showCancel: false }) },
  signOut: { login: {}, wait: 700, forget: privateKeys, also: () => toast('退出登录成功') },
  deletion: { login: {}, forget: ownKeys, isFinal: true },
}

/** The one way out of a session: forgets the user, and leads to the login page once, however many ask for it. */
export function endSession(reason: keyof typeof endings): void {
  const ending = endings[reason]
  const id = user.value?.id
  forget('user', 'imReLoginTime', 'sdk', ...(ending.forget ?? []))
  user.value = undefined
  if (ending.forget) storage.set('goindex', true)
  void imLogout()
  if (ending.login) dropQuestions()
  ending.also?.()
  if (!ending.login) return
  if (ending.wait) setTimeout(openLogin, ending.wait, ending.login)
  else openLogin(ending.login)
  // The pages are closed by now, and keep nothing any more.
  if (ending.isFinal && id !== undefined) removeRecords(id)
}

function openLogin(query: QueryInput): void {
  if (currentPage()?.route !== 'pages/login/login') reLaunch('pages/login/login', query)
}
