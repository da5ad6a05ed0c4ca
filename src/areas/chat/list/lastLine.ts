import type { ImConversation, ImGroupTip } from '@/phone/outside/messaging'
import { fileOf } from '../fileText'
import { chatKinds } from '../chatKinds'
import { lastWords } from '../useConversations'

interface Part {
  text: string
  tone?: 'urgent' | 'quiet'
}

/** The line in a conversation's row about its last message. */
export function lastLine(conversation: ImConversation): Part[] {
  const { type, userProfile, groupAtInfoList, lastMessage } = conversation
  const { isRevoked, fromAccount: from, messageForShow } = lastMessage
  const words = lastWords(conversation)
  if (type !== 'GROUP') {
    const flow = from === userProfile?.userID ? 'in' : 'out'
    return [{ text: isRevoked ? chatKinds.single.recalled![flow] : words }]
  }
  if (isRevoked) return []
  if (lastMessage.type === 'TIMGroupTipElem') return happened(lastMessage.payload, lastMessage.nick)
  if (lastMessage.type !== 'TIMTextElem') return [{ text: words }]
  const said = { text: `${chatKinds.group.nameOf({ ...lastMessage, from })}:${words}` }
  const isMentioned = groupAtInfoList.length > 0 && !fileOf(messageForShow)
  return isMentioned ? [{ text: '[有人@我]', tone: 'urgent' }, said] : [said]
}

function happened(
  { operationType, operatorID, userIDList, newGroupProfile }: ImGroupTip,
  nick: string,
): Part[] {
  if (operationType === 1) return [{ text: `${nick || userIDList?.[0]}加入群聊` }]
  if (operationType === 3) return [{ text: `${nick || operatorID}退出群聊` }]
  if (operationType !== 6 || !newGroupProfile) return []
  const { muteAllMembers, notification, introduction, groupName } = newGroupProfile
  const news =
    (notification && '群主发布新公告') || (introduction && '群介绍已更新') || (groupName && '群昵称已修改')
  return [
    ...(muteAllMembers ? [{ text: '全体禁言中', tone: 'quiet' as const }] : []),
    ...(news ? [{ text: news, tone: 'urgent' as const }] : []),
  ]
}
