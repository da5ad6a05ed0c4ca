import { watch } from 'vue'
import { sendInvitation } from '@/areas/daily'
import { completeAnswerCache } from '@/areas/practice'
import { keepApp } from '@/phone/keptApp'
import { appLife } from '@/phone/lifecycle'
import { preload } from '@/phone/pages'
import { sendPastSets } from '@/store/daySets'
import '@/store/downloads'
import '@/store/messaging'
import { session } from '@/store/session'
import { update } from '@/store/version'
import { tabs } from './pages'

/** What could not be sent when it was done. */
function sendWhatWaits(): void {
  void sendInvitation()
  void sendPastSets()
}

export function startServices(): void {
  if (session.user) completeAnswerCache(session.user.id)
  watch(() => session.token, sendWhatWaits, { immediate: true })
  addEventListener('online', sendWhatWaits)
  appLife.on('show', sendWhatWaits)
  void update()
  // While the first page still has the person's attention.
  setTimeout(() => preload(tabs.map(({ route }) => route)), 1000)
  if (import.meta.env.PROD) setTimeout(keepApp, 2000)
}

export { update }
