import { toast } from '@/phone/overlays'
import { isDone, type Reply } from '@/request'
import type { LoginUser } from '@/store/session'
import { noReply } from '@/utils/texts'
import type { SignInReply } from '../requests'

/** The user that a sign-in was answered with. If there is none, a toast says why. */
export function userIn(reply: Reply<SignInReply>): LoginUser | undefined {
  if (!isDone(reply)) return undefined
  if (!reply?.info) toast(reply?.msg || noReply)
  return reply?.info ?? undefined
}
