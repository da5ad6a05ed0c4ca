import { session, type LoginUser } from '@/store/session'

/**
 * The account `id` has a phone number now, and is no guest's any more. What the service tells of its user counts; what it
 * doesn't tell again stays, such as the signature for the chats. The number may also lead to another account.
 */
export function keepNumber(id: LoginUser['id'], mobile: string, told?: LoginUser | null): void {
  if (told?.id && told.id !== id) session.start({ ...told, mobile })
  else session.update(id, { tourist: 0, ...told, mobile })
}
