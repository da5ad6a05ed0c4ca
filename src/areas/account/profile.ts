import { storage } from '@/phone/storage'
import { session, type LoginUser } from '@/store/session'
import { sameId } from '@/utils/sameId'
import type { UserProfile } from './types'

declare module '@/phone/storage' {
  interface StoredValues {
    userInfo: UserProfile
    /** Whether a member of a private class wants its own look: 1 or 0. */
    svip: 0 | 1
  }
}

/** Notes whether the user belongs to a private class. A new member starts with its look switched on. */
export function keepMembership(id: LoginUser['id'], { svip }: UserProfile): void {
  const member = Number(svip) === 1
  session.update(id, { svip: member ? 1 : 0 })
  if (member && storage.get('svip') === undefined) storage.set('svip', 1)
}

/** What was last known about the signed-in user. */
export function keptProfile(): UserProfile | undefined {
  const { user } = session
  const kept = storage.get('userInfo')
  return user && kept && sameId(user.id, kept.id) ? kept : undefined
}

/** Takes over what the service says about the user `id`, unless somebody else is signed in by now. */
export function keepProfile(id: LoginUser['id'] | undefined, profile: UserProfile): void {
  if (id === undefined || session.user?.id !== id) return
  storage.set('userInfo', profile)
  // Pages fill this number into their forms: the one with its middle hidden would be refused there.
  const mobile = profile.mobile_full || profile.mobile
  if (mobile) session.update(id, { mobile })
  keepMembership(id, profile)
  if (Number(profile.svip) !== 1) storage.set('svip', 0)
}
