import { shallowRef } from 'vue'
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
  }
}

/** What a user leaves on the phone beside the record itself; nobody else may see it. */
const personalKeys = ['ptAddress', 'userInfo', 'imReLoginTime', 'sdk']

const user = shallowRef(storage.get('user'))
addEventListener('storage', event => {
  if (event.key === 'user' || event.key === null) user.value = storage.get('user')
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
    if (String(storage.get('user')?.id ?? '') !== String(next.id)) forgetPersonalKeys()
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

  /** Forgets the user. What the phone keeps for them by their id, such as answers, stays until they return. */
  end(): void {
    storage.remove('user')
    user.value = undefined
    for (const key of ['imReLoginTime', 'sdk']) storage.remove(key)
  },
}

function forgetPersonalKeys(): void {
  for (const key of personalKeys) storage.remove(key)
}
