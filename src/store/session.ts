import { shallowRef } from 'vue'
import { restartApp } from '@/phone/device'
import { storage } from '@/phone/storage'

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
  }
}

/**
 * What a user leaves on the phone for their eyes only, such as an address and searches. Answers lie under
 * keys with the user's id instead, and wait there until they return.
 */
export const privateKeys = ['ptAddress', 'userInfo', 'keywordClass', 'searchRrcord', 'complaintDetail']
/**
 * And what waits for a user who only signed out: the number to sign in with, their look, their study plan, their seat
 * in a mock exam, the course that a review unlocks.
 */
export const ownKeys = [...privateKeys, 'mobile', 'svip', 'curPlanName', 'exam_info', 'changeIsGoEvauate']

const user = shallowRef(storage.get('user'))
addEventListener('storage', event => {
  if (event.key !== 'user' && event.key !== null) return
  const before = user.value?.id
  user.value = storage.get('user')
  // Another window of the browser has changed hands. What is open here belongs to the person before.
  if (String(before) !== String(user.value?.id)) restartApp()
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

  /** Forgets the user, and what else is to be forgotten with them. */
  end(keys: readonly string[] = []): void {
    forget('user', 'imReLoginTime', 'sdk', ...keys)
    user.value = undefined
  },
}

/**
 * For whatever waits before it sends or keeps something of a person: somebody else may be signed in by then.
 *
 *     const isStillHere = whoIsHere()
 *     await pictures.arrived()
 *     if (!isStillHere()) return
 */
export function whoIsHere(): () => boolean {
  const id = session.user?.id
  return () => session.user?.id === id
}

function forget(...keys: string[]): void {
  for (const key of keys) storage.remove(key)
}
