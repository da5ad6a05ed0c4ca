import { storage } from '@/phone/storage'
import { session } from '@/store/session'
import { freeZone } from './requests'
import type { Invitation } from './types'

declare module '@/phone/storage' {
  interface StoredValues {
    /** A friend's link that was followed by nobody in particular. */
    invitation: Invitation
  }
}

/** Only who is signed in opens a chapter to the friend who sent the link: until then the visit is kept. */
export function keepInvitation(invitation: Invitation): void {
  if (!session.token && Number(invitation.sid)) storage.set('invitation', invitation)
}

/** Makes the visit anew for who has signed in since. Only a lost one is kept any longer. */
export async function sendInvitation(): Promise<void> {
  const invitation = storage.get('invitation')
  if (invitation && session.token && (await freeZone(invitation))) storage.remove('invitation')
}
