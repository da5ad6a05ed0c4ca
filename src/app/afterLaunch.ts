import { completeAnswerCache } from '@/areas/practice'
import '@/store/downloads'
import { getUserStatus, imLogin } from '@/store/messaging'
import { session } from '@/store/session'
import { update } from '@/store/version'

export function startServices(): void {
  if (session.user) completeAnswerCache(session.user.id)
  void imLogin()
  void update()
}

export { getUserStatus, update }
