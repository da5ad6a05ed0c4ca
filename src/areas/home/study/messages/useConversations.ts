import { ref, shallowRef, watch } from 'vue'
import { messaging, type ImConversation } from '@/phone/outside/messaging'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { store } from '@/store'
import { bus } from '@/store/bus'
import { getUserStatus } from '@/store/messaging'
import { latest } from '@/utils/latest'
import { isMuted, summarise } from './summary'

declare module '@/phone/storage' {
  interface StoredValues {
    /** A system notice was shown once; no page shows another. */
    imSYSTEM: boolean
  }
}

/** How long it must be quiet before the summary is built: a burst of messages builds it once. */
const quiet = 300

/** What is new in the user's chats. */
export function useConversations() {
  const page = usePage()
  /** Whether the chats can be read. */
  const ready = ref(store.imStatus === 1)
  const summary = shallowRef(summarise([]))
  const notice = shallowRef<ImConversation>()

  const list = latest(() => messaging.getConversationList())
  async function rebuild(): Promise<void> {
    const conversations = await list().catch(() => [])
    if (!conversations.length) return
    summary.value = summarise(conversations)
    if (notice.value || storage.get('imSYSTEM')) return
    notice.value = conversations.find(one => one.type === '@TIM#SYSTEM' && !isMuted(one))
    if (notice.value) storage.set('imSYSTEM', true)
  }

  let callOff = () => {}
  function rebuildSoon(): void {
    callOff()
    callOff = page.later(quiet, () => void rebuild())
  }

  function clear(): void {
    summary.value = summarise([])
    notice.value = undefined
  }

  async function refresh(): Promise<void> {
    ready.value = await getUserStatus()
    if (store.imStatus === 1) void rebuild()
  }

  function connected(): void {
    ready.value = true
    rebuildSoon()
  }
  watch(
    () => store.imStatus === 1,
    online => online && connected(),
    { immediate: true },
  )
  // After a lost connection the status is the same as before.
  messaging.on('ready', connected)
  if (!storage.get('performance')) bus.on('newMsgStudy', rebuildSoon)

  return { ready, summary, notice, refresh, clear }
}
