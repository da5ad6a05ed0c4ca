import { storage } from '@/phone/storage'
import { session, type LoginUser } from './session'

declare module '@/phone/storage' {
  interface StoredValues {
    /** Whether a member of a private class wants its look: 1 or 0. */
    svip: 0 | 1
  }
}

/** Members of a private class see a look of their own, until they switch it off. */
export const classLook = {
  get isOn(): boolean {
    return session.user?.svip === 1 && storage.get('svip') !== 0
  },

  switch(on: boolean): void {
    storage.set('svip', on ? 1 : 0)
  },
}

/** Keeps the service's answer whether the user `id` is a member. Returns true the first time they are. */
export function keepMembership(id: LoginUser['id'], svip: number | undefined): boolean {
  const isMember = svip === 1
  session.update(id, { svip: isMember ? 1 : 0 })
  const isNew = isMember && storage.get('svip') === undefined
  if (isNew) classLook.switch(true)
  return isNew
}
