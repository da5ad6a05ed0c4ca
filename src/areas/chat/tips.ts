import type { ImGroupTip, ImMessage } from '@/phone/outside/messaging'

/** A line in the middle of a group's chat about an event, such as a member who has joined. */
export interface Tip {
  /** A member's name before the text; a tap opens the card of `member`. */
  name?: string
  member?: string
  text: string
  /** A longer text, such as a new notice. The tip is drawn as a card then. */
  body?: string
  /** A tap opens the group's page. */
  opensGroup?: boolean
}

/** The service's own notices number some events differently. */
const inNotice: Record<number, number> = { 9: 4, 10: 5 }

export function tipsOf({ type, payload, nameCard, nick }: ImMessage): Tip[] {
  if (type !== 'TIMGroupTipElem' && type !== 'GroupSystemNoticePayload') return []
  const { operationType, operatorID, userIDList, memberList = [], newGroupProfile = {} } = payload
  const [first] = memberList
  const chosen = first?.nameCard || first?.nick || nick
  switch (type === 'TIMGroupTipElem' ? operationType : inNotice[operationType]) {
    case 1:
      return memberList.map(({ userID, nick }) => ({
        name: nick || userID,
        member: userID,
        text: '加入群聊',
      }))
    case 2:
      return [{ text: `${nameCard || nick || operatorID}退出群聊` }]
    case 3:
      return [{ text: `${nameCard || nick || userIDList?.[0]}退出群聊` }]
    case 4:
      return [{ text: `${chosen}被设置为管理员` }]
    case 5:
      return [{ text: `${chosen}被撤销管理员` }]
    case 6:
      return profileTip(newGroupProfile)
    default:
      return []
  }
}

function profileTip(changed: NonNullable<ImGroupTip['newGroupProfile']>): Tip[] {
  const { notification, introduction, groupName, muteAllMembers } = changed
  if (notification) return [{ text: '群主发布新公告', body: notification, opensGroup: true }]
  if (introduction) return [{ text: '群介绍已更新', body: introduction, opensGroup: true }]
  if (groupName) return [{ text: '群昵称已修改', opensGroup: true }]
  if (muteAllMembers === undefined) return []
  return [{ text: muteAllMembers ? '全体禁言中' : '已解除全体禁言' }]
}
