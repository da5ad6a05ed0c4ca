import { storage } from '@/phone/storage'
import { session } from '@/store/session'

/** Whether a member of the VIP class sees the look that is theirs: they do until they switch it off. */
export function vipLook(): boolean {
  const chosen = storage.get('svip') as unknown
  const isMember = Number(session.user?.svip) === 1
  const look = isMember && chosen !== 0 ? 1 : 0
  if (chosen !== look) storage.set('svip', look)
  return look === 1
}
