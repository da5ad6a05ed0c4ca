import { storage } from '@/phone/storage'
import { session } from '@/store/session'
import { freeZone } from './requests'
import type { Invitation } from './types'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The friend's link that was followed while nobody was signed in. */
    invitation: Invitation
  }
}

/** A visit opens a chapter to the friend only if the visitor is signed in. Until they are, it is kept. */
export function keepInvitation(invitation: Invitation): void {
  if (!session.token && Number(invitation.sid)) storage.set('invitation', invitation)
}

/** Repeats a kept visit now that somebody is signed in. It stays kept only if there is no reply. */
export async function sendInvitation(): Promise<void> {
  const invitation = storage.get('invitation')
  if (invitation && session.token && (await freeZone(invitation))) storage.remove('invitation')
}
