import { shallowRef } from 'vue'
import { restartApp } from '@/phone/device'
import { storage } from '@/phone/storage'
import { withNumbers } from '@/request/readReply'
import { idOf } from '@/utils/idOf'
import { parsed } from '@/utils/parsed'

/** The signed-in user, as the sign-in reply gave it. */
export interface LoginUser {
  id: number
  token?: string
  tourist?: number
  nickname?: string
  avatar?: string
  mobile?: string
  /** The exam subject; "" until one is chosen. */
  basic_type?: number | ''
  svip?: number
  teacher?: number
  im_account?: string
  plat_form?: string
  /** Account and signature of the messaging service. */
  userID?: string
  userSig?: string
}

declare module '@/phone/storage' {
  interface StoredValues {
    user: LoginUser
    /** The user whose private records are on the phone. */
    lastUserId: string
    /** The number of the last password login. */
    mobile: string
    /** The guest who used this phone last. What they have done goes to `heir`, the account that signed in next. */
    guest: { id: LoginUser['id']; heir?: LoginUser['id'] }
  }
}

/**
 * Private records that are deleted at a sign-out, such as an address and searches. Answers stay: their keys contain the
 * user's id.
 */
export const privateKeys = ['ptAddress', 'userInfo', 'keywordClass', 'searchRrcord', 'complaintDetail']
/**
 * All records of one user, deleted when another one signs in. Those that survive a sign-out are the phone number, the
 * look, the study plan, the seat in a mock exam, the course that a review unlocks and the filter of the chats.
 */
export const ownKeys = [
  ...privateKeys,
  'mobile',
  'svip',
  'curPlanName',
  'exam_info',
  'changeIsGoEvauate',
  'chatType',
  'live_play_data',
]

/** Earlier versions of the app stored numbers as the service had sent them. */
const storedUser = () => parsed<LoginUser>(withNumbers(JSON.stringify(storage.get('user') ?? null)))

const user = shallowRef(storedUser())
addEventListener('storage', event => {
  if (event.key !== 'user' && event.key !== null) return
  const before = user.value?.id
  user.value = storedUser()
  // Somebody else has signed in in another window. The pages that are open here belong to the user before.
  if (before !== user.value?.id) restartApp()
})

/** Somebody who has bought without a number, and not added one since. */
const isGuest = (user?: LoginUser) => user?.tourist === 1 && !user.mobile

function noteGuest(): void {
  if (isGuest(user.value)) storage.set('guest', { id: user.value!.id })
}

/** The guest whose records go to this account. */
export function guestBefore(userId: LoginUser['id']): LoginUser['id'] | undefined {
  const { id, heir } = storage.get('guest') ?? {}
  return idOf(heir) === userId && idOf(id) !== userId ? idOf(id) : undefined
}

/** The one owner of the signed-in user. */
export const session = {
  get user(): Readonly<LoginUser> | undefined {
    return user.value
  },

  get token(): string | undefined {
    return user.value?.token
  },

  /** Signs in the user of a sign-in reply, and deletes the records of another one. */
  start(next: LoginUser): void {
    noteGuest()
    const guest = storage.get('guest')
    if (isGuest(next)) storage.remove('guest')
    else if (guest) storage.set('guest', { heir: next.id, ...guest })
    if (storage.get('lastUserId') !== String(next.id)) forget(...ownKeys)
    storage.set('lastUserId', String(next.id))
    storage.set('user', next)
    user.value = next
  },

  /** Changes fields of the user `id`; does nothing when somebody else, or nobody, is signed in by now. */
  update(id: LoginUser['id'] | undefined, fields: Partial<LoginUser>): void {
    const stored = storedUser()
    if (!stored || stored.id !== id) return
    user.value = { ...stored, ...fields }
    storage.set('user', user.value)
  },

  /** Signs out, and deletes the stored values of these keys. */
  end(keys: readonly string[] = []): void {
    noteGuest()
    // Earlier versions of the app signed in without it.
    if (user.value) storage.set('lastUserId', String(user.value.id))
    forget('user', 'imReLoginTime', 'sdk', ...keys)
    user.value = undefined
  },
}

/**
 * Checks after an `await` whether the same user is still signed in, before something of theirs is sent or kept:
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
