import { storage } from '@/phone/storage'
import { classLook, keepMembership } from '@/store/classLook'
import { session, type LoginUser } from '@/store/session'
import { idOf } from '@/utils/idOf'
import type { UserProfile } from './types'

declare module '@/phone/storage' {
  interface StoredValues {
    userInfo: UserProfile
  }
}

/** What was last known about the signed-in user. */
export function keptProfile(): UserProfile | undefined {
  const { user } = session
  const kept = storage.get('userInfo')
  return user && kept && idOf(kept.id) === user.id ? kept : undefined
}

/** Takes over what the service says about the user `id`, unless somebody else is signed in by now. */
export function keepProfile(id: LoginUser['id'] | undefined, profile: UserProfile): void {
  if (id === undefined || session.user?.id !== id) return
  storage.set('userInfo', profile)
  // Pages sign with this name, and fill this number into their forms: the one with its middle hidden would be refused there.
  const { nickname, avatar } = profile
  const mobile = profile.mobile_full || session.user.mobile || profile.mobile
  session.update(id, { nickname, avatar, mobile })
  keepMembership(id, profile.svip)
  if (profile.svip !== 1) classLook.switch(false)
}
