import { watch } from 'vue'
import { takeBackDeleted } from '@/areas/chat'
import { sendInvitations } from '@/areas/daily'
import { completeAnswerRecord } from '@/areas/practice'
import { keepApp } from '@/phone/keptApp'
import { appLife } from '@/phone/lifecycle'
import { preload, type Route } from '@/phone/pages'
import { sendPastSets } from '@/store/daySets'
import '@/store/downloads'
import '@/store/messaging'
import { session } from '@/store/session'
import { update } from '@/store/version'
import { tabs } from './pages'

/** They open with their field focused. An iPhone shows its keyboard only if that happens within the tap, without waiting. */
const searchPages: readonly Route[] = [
  'pages3/searchTopic/searchTopic',
  'pages1/searchTopic/searchTopic',
  'pages3/mySearch/mySearch',
  'pages2/mySearch/mySearch',
  'pages3/searchProblems/searchProblems',
]

/** Sends what the phone has kept because there was no network, or nobody was signed in. */
function sendWhatWaits(): void {
  void sendInvitations()
  void sendPastSets()
  takeBackDeleted()
}

export function startServices(): void {
  if (session.user) completeAnswerRecord(session.user.id)
  watch(() => session.token, sendWhatWaits, { immediate: true })
  addEventListener('online', sendWhatWaits)
  appLife.on('show', sendWhatWaits)
  void update()
  // Loads the code of these pages ahead, so that they open at once.
  setTimeout(() => preload([...tabs.map(({ route }) => route), ...searchPages]), 1000)
  if (import.meta.env.PROD) setTimeout(keepApp, 2000)
}

export { update }
