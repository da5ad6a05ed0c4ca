import type { ImConversation } from '@/phone/outside/messaging'
import { api } from '@/request'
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

/** Answers questions to teachers. */
const assistant = api.create === 1 ? 'C2C185650' : 'C2C1186'

export const isMuted = ({ messageRemindType }: ImConversation) =>
  messageRemindType === 'AcceptNotNotify' || messageRemindType === 'Discard'

function digest(conversations: ImConversation[]): Digest {
  return {
    unread: conversations.reduce((sum, { unreadCount }) => sum + Number(unreadCount), 0),
    shown: conversations.find(({ unreadCount }) => unreadCount > 0),
  }
}

/** Muted groups do not count. */
export function summarise(conversations: readonly ImConversation[]): ConversationSummary {
  return {
    single: digest(conversations.filter(({ type }) => type === 'C2C')),
    groups: digest(conversations.filter(one => one.type === 'GROUP' && !isMuted(one))),
  }
}

const kinds: Partial<Record<ImConversation['lastMessage']['type'], string>> = {
  TIMImageElem: '[图片]',
  TIMFileElem: '[文件信息]',
  TIMSoundElem: '[语音]',
  TIMVideoFileElem: '[视频]',
}

/** The last message in one line. */
export function preview({ conversationID, lastMessage }: ImConversation): string {
  const { type, isRevoked, messageForShow: text } = lastMessage
  if (isRevoked) return ''
  if (type !== 'TIMTextElem') return kinds[type] ?? ''
  if (text.split('$!&')[0] === 'kvpofile') return '[文件信息]'
  const question = conversationID === assistant && text.split('~|~')[1]?.split(':')[1]
  return question ? `问题是:${question}` : text
}

interface Sender {
  name: string
  picture: string
}

export function senderOf(conversation: ImConversation): Sender {
  const { type, conversationID, remark, userProfile, groupProfile, lastMessage } = conversation
  if (type === 'GROUP') return { name: groupProfile?.name ?? '', picture: '/static/logo.png' }
  if (type === '@TIM#SYSTEM')
    return { name: lastMessage.payload.groupProfile?.name ?? '', picture: '/static/logo.png' }
  return {
    name: remark || userProfile?.nick || userProfile?.userID || '',
    picture:
      conversationID === assistant ? '/static/dyteacher.png' : userProfile?.avatar || '/static/default.png',
  }
}

/** "09:05" */
export const timeOf = ({ lastMessage }: ImConversation) => getMyDate(lastMessage.lastTime).split(' ')[1]

export const countText = (unread: number) => (unread > 99 ? '99+' : String(unread))
