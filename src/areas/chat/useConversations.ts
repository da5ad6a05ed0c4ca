import { computed, shallowRef, watch } from 'vue'
import { messaging, type ImConversation } from '@/phone/outside/messaging'
import { storage } from '@/phone/storage'
import { assistant, noticeOf } from './assistant'
import { contents } from './contents'
import { fileOf } from './fileText'
import { useImLoaded } from './useImLoaded'

/**
 * The user's conversations, pinned ones first, then the newest. The list follows by itself whatever happens; in
 * performance mode it stays as it was loaded last.
 */
export function useConversations() {
  const isStill = Boolean(storage.get('performance'))
  const still = shallowRef<readonly ImConversation[]>()
  const loaded = useImLoaded(() => messaging.getConversationList(), { show: list => (still.value = list) })
  void loaded.load()
  // Whoever signs in next has others.
  watch(messaging.conversations, list => {
    if (!list) still.value = undefined
  })
  return {
    /** For `LoadState`. */
    loaded,
    conversations: computed(() => (isStill ? still.value : messaging.conversations.value) ?? []),
  }
}

/** The last message in one line; "" when it can't be told in words. */
export function lastWords({ conversationID, lastMessage }: ImConversation): string {
  const { type, messageForShow: text } = lastMessage
  if (type !== 'TIMTextElem') return contents[type].word
  if (fileOf(text)) return contents.TIMFileElem.word
  const { question } = conversationID === assistant ? noticeOf(text) : {}
  return question ? `问题是:${question}` : text
}
