import { assistant, isHidden, lastWords } from '@/areas/chat'
import { tipOf, type ImConversation } from '@/phone/outside/messaging'
import { getMyDate } from '@/utils/dates'

/** What is new in one kind of chats. */
export interface Digest {
  unread: number
  /** The newest conversation with unread messages. */
  shown?: ImConversation
}

export interface ConversationSummary {
  single: Digest
  groups: Digest
}

export const isMuted = ({ messageRemindType }: ImConversation) =>
  messageRemindType === 'AcceptNotNotify' || messageRemindType === 'Discard'

function digest(conversations: ImConversation[]): Digest {
  return {
    unread: conversations.reduce((sum, { unreadCount }) => sum + Number(unreadCount), 0),
    shown: conversations.find(({ unreadCount }) => unreadCount > 0),
  }
}

/** Muted groups do not count, nor does what no list of chats shows. */
export function summarise(conversations: readonly ImConversation[]): ConversationSummary {
  const listed = conversations.filter(one => !isHidden(one))
  return {
    single: digest(listed.filter(({ type }) => type === 'C2C')),
    groups: digest(listed.filter(one => one.type === 'GROUP' && !isMuted(one))),
  }
}

/** The last message in one line. */
export const preview = (conversation: ImConversation) =>
  conversation.lastMessage.isRevoked ? '' : lastWords(conversation)

interface Sender {
  name: string
  picture: string
}

export function senderOf(conversation: ImConversation): Sender {
  const { type, conversationID, remark, userProfile, groupProfile, lastMessage } = conversation
  if (type === 'GROUP') return { name: groupProfile?.name ?? '', picture: '/static/logo.png' }
  if (type === '@TIM#SYSTEM')
    return { name: tipOf(lastMessage)?.groupProfile?.name ?? '', picture: '/static/logo.png' }
  return {
    name: remark || userProfile?.nick || userProfile?.userID || '',
    picture:
      conversationID === assistant ? '/static/dyteacher.png' : userProfile?.avatar || '/static/default.png',
  }
}

/** "09:05" */
export const timeOf = ({ lastMessage }: ImConversation) => getMyDate(lastMessage.lastTime).split(' ')[1]

export const countText = (unread: number) => (unread > 99 ? '99+' : String(unread))
