import { computed, ref, shallowRef, watch } from 'vue'
import { useConversations } from '@/areas/chat'
import type { ImConversation } from '@/phone/outside/messaging'
import { storage } from '@/phone/storage'
import { store } from '@/store'
import { connected } from '@/store/messaging'
import { isMuted, summarise } from './summary'

declare module '@/phone/storage' {
  interface StoredValues {
    /** A system notice was shown. There is only one, once. */
    imSYSTEM: boolean
  }
}

/** What is new in the user's chats. */
export function useMessagingNews() {
  const { conversations, loaded } = useConversations()
  /** Whether the chats can be read. */
  const ready = ref(store.imStatus === 1)
  watch(
    () => store.imStatus === 1,
    isOnline => isOnline && (ready.value = true),
  )

  const notice = shallowRef<ImConversation>()
  watch(
    conversations,
    list => {
      if (!list.length) notice.value = undefined
      if (notice.value || storage.get('imSYSTEM')) return
      notice.value = list.find(one => one.type === '@TIM#SYSTEM' && !isMuted(one))
      if (notice.value) storage.set('imSYSTEM', true)
    },
    { immediate: true },
  )

  return {
    ready,
    summary: computed(() => summarise(conversations.value)),
    notice,
    async refresh(): Promise<void> {
      ready.value = await connected()
      if (store.imStatus === 1) void loaded.load()
    },
  }
}
