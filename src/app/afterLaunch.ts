import '@/store/downloads'
import { getUserStatus, imLogin } from '@/store/messaging'
import { update } from '@/store/version'

export function startServices(): void {
  void imLogin()
  void update()
}

export { getUserStatus, update }
