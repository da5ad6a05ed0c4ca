import { storage } from '@/phone/storage'
import { session } from '@/store/session'
import { once } from '@/utils/once'
import { freeZone } from './requests'
import type { Invitation } from './types'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The friends' links that were followed while nobody was signed in. Earlier versions of the app kept only the last. */
    invitation: Invitation | Invitation[]
  }
}

const kept = () => [storage.get('invitation') ?? []].flat()

/** A visit opens a chapter to the friend only if the visitor is signed in. Until they are, it is kept. */
export function keepInvitation(invitation: Invitation): void {
  if (session.token || !invitation.sid) return
  const isOther = ({ sid, cid }: Invitation) => sid !== invitation.sid || cid !== invitation.cid
  storage.set('invitation', [...kept().filter(isOther), invitation])
}

/** Repeats the kept visits now that somebody is signed in. Without a reply they stay kept. */
export const sendInvitations = once(async () => {
  for (const invitation of session.token ? kept() : []) {
    if (!(await freeZone(invitation))) return
    storage.set('invitation', kept().slice(1))
  }
})
