import { shallowRef } from 'vue'
import { paced } from '@/utils/paced'
import type { ImConversation } from './records'

/** What the service says of one conversation; of a deleted one only its id. */
export type ConversationNews = Pick<ImConversation, 'conversationID'> & Partial<ImConversation>

const isThere = (news: ConversationNews): news is ImConversation => news.lastMessage !== undefined

/** Pinned ones first, then the newest. */
const byRank = (a: ImConversation, b: ImConversation) =>
  Number(b.isPinned) - Number(a.isPinned) || b.lastMessage.lastTime - a.lastMessage.lastTime

/** The user's conversations: the whole list once, and then what changes in it. */
export function liveList() {
  const conversations = shallowRef<readonly ImConversation[]>()
  const news = new Map<string, ConversationNews>()

  /** A lively group changes the list with each message: pages hear of it ten times a second at most. */
  const tell = paced(100, () => {
    if (!news.size) return
    const others = conversations.value?.filter(({ conversationID }) => !news.has(conversationID)) ?? []
    conversations.value = [...[...news.values()].filter(isThere).reverse(), ...others].sort(byRank)
    news.clear()
  })

  return {
    conversations,

    begin(all: readonly ImConversation[] | undefined): void {
      news.clear()
      conversations.value = all && [...all].sort(byRank)
    },

    hear(one: ConversationNews): void {
      news.delete(one.conversationID)
      news.set(one.conversationID, one)
      tell()
    },
  }
}
