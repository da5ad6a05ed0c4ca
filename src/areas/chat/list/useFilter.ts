import { shallowRef } from 'vue'
import type { ImConversation } from '@/phone/outside/messaging'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'

interface Filter {
  id: number
  name: string
  keeps(conversation: ImConversation): boolean
  forTeachers?: boolean
}

declare module '@/phone/storage' {
  interface StoredValues {
    /** Which conversations the person wants to see. */
    chatType: { type: Filter['id']; title: string; isActive: boolean }
  }
}

const isGroup = ({ type }: ImConversation) => type === 'GROUP'
const isSingle = ({ type }: ImConversation) => type === 'C2C'
const isUnread = ({ unreadCount }: ImConversation) => unreadCount > 0

const everything: Filter = { id: 0, name: '默认会话', keeps: () => true }
const filters: Filter[] = [
  everything,
  { id: 1, name: '群聊会话', keeps: isGroup },
  { id: 2, name: '私聊会话', keeps: isSingle },
  { id: 3, name: '群聊未读', keeps: one => isGroup(one) && isUnread(one), forTeachers: true },
  { id: 4, name: '私聊未读', keeps: one => isSingle(one) && isUnread(one), forTeachers: true },
]

/** The filter of the list of conversations. The phone remembers it. */
export function useFilter() {
  const isTeacher = session.user?.teacher === 1
  const offered = filters.filter(({ forTeachers }) => isTeacher || !forTeachers)
  const stored = storage.get('chatType')?.type
  const active = shallowRef(offered.find(({ id }) => id === stored) ?? everything)
  return {
    offered,
    active,
    choose(filter: Filter): void {
      active.value = filter
      storage.set('chatType', { type: filter.id, title: filter.name, isActive: true })
    },
  }
}
