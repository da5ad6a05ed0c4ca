import type { ImConversation, ImGroupMember } from '@/phone/outside/messaging'
import type { ChatKind } from '../chatKinds'
import { conversationOf, type ChatKindName } from '../openChat'
import type { ClassGroup } from '../types'

/** A group or user that a message can be forwarded to. */
export interface Target {
  /** The conversation's id. */
  key: string
  kind: ChatKindName
  id: string
  name: string
  picture: string
}

const noPicture = '/static/default.png'

const targetOf = (kind: ChatKindName, id: string, name: string, picture: string): Target => ({
  key: conversationOf(kind, id),
  kind,
  id,
  name,
  picture: picture || noPicture,
})

export function targetsOf(conversations: readonly ImConversation[]): Target[] {
  return conversations.flatMap(({ type, groupProfile, userProfile }) => {
    if (type === 'GROUP' && groupProfile)
      return targetOf('group', groupProfile.groupID, groupProfile.name, groupProfile.avatar)
    if (type !== 'C2C' || !userProfile) return []
    const { userID, nick, avatar } = userProfile
    return targetOf('single', userID, nick || userID, avatar)
  })
}

const classPicture = '/static/groupHead.png'

export const classTarget = ({ group_id, name, icon }: ClassGroup, { hasClassIcons }: ChatKind): Target =>
  targetOf('group', String(group_id), name, (hasClassIcons && icon) || classPicture)

export const memberTarget = ({ userID, nameCard, nick, avatar }: ImGroupMember): Target =>
  targetOf('single', userID, nameCard || nick || userID, avatar)
