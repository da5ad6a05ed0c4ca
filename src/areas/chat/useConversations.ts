import { computed, shallowRef, watch } from 'vue'
import { messaging, type ImConversation } from '@/phone/outside/messaging'
import { storage } from '@/phone/storage'
import { assistant, noticeOf } from './assistant'
import { kindOf } from './messageKinds'
import { fileOf } from './fileText'
import { useImLoaded } from './useImLoaded'

/**
 * The user's conversations, pinned ones first, then the newest. The list is updated by itself, except in performance
 * mode: there it changes only when it is loaded anew.
 */
export function useConversations() {
  const isStill = Boolean(storage.get('performance'))
  const still = shallowRef<readonly ImConversation[]>()
  const loaded = useImLoaded(() => messaging.getConversationList(), { show: list => (still.value = list) })
  void loaded.load()
  // After a sign-out the old user's conversations must go.
  watch(messaging.conversations, list => {
    if (!list) still.value = undefined
  })
  return {
    /** For `LoadState`. */
    loaded,
    conversations: computed(() => (isStill ? still.value : messaging.conversations.value) ?? []),
  }
}

/**
 * Whether a conversation stands in no list, so that nobody could read what is new in it: the robot has a page of its own,
 * and the group of a live class belongs to its room.
 */
export const isHidden = ({ type, conversationID }: ImConversation) =>
  conversationID === 'C2C@RBT#0001' || (type === 'GROUP' && conversationID.includes('live'))

/** The last message in one line; "" if there are no words for it. */
export function lastWords({ conversationID, lastMessage }: ImConversation): string {
  const { type, messageForShow: text } = lastMessage
  if (type !== 'TIMTextElem') return kindOf(type).word
  if (fileOf(text)) return kindOf('TIMFileElem').word
  const { question } = conversationID === assistant ? noticeOf(text) : {}
  return question ? `问题是:${question}` : text
}
