import type { ImContent, ImMessage } from './messages'

export interface ImUserStatus {
  userID: string
  /** 0 unknown, 1 online, 2 offline, 3 signed out. */
  statusType: number
}

export interface ImUserProfile {
  userID: string
  nick: string
  avatar: string
  selfSignature?: string
  /** The name that the user gave to the other one. */
  remark?: string
}

export interface ImGroupProfile {
  groupID: string
  name: string
  avatar: string
  introduction: string
  notification: string
  /** Only the owner and the admins may speak. A messaging service may write it "On" and "Off": those become booleans. */
  muteAllMembers: boolean
  memberCount: number
  ownerID: string
}

export interface ImGroupMember extends ImUserProfile {
  role: 'Owner' | 'Admin' | 'Member'
  /** The name in the group. */
  nameCard: string
  /** In seconds. */
  joinTime: number
  /** The member may not speak before, in seconds. */
  muteUntil: number
}

export interface ImConversation {
  conversationID: string
  type: 'C2C' | 'GROUP' | '@TIM#SYSTEM'
  unreadCount: number
  /** The last two keep quiet about new messages. */
  messageRemindType: 'Accept' | 'AcceptNotNotify' | 'Discard'
  isPinned: boolean
  /** The name that the user gave to the other one. */
  remark: string
  userProfile?: ImUserProfile
  groupProfile?: Pick<ImGroupProfile, 'groupID' | 'name' | 'avatar'>
  /** Not empty when somebody mentioned the user in unread messages. */
  groupAtInfoList: { from: string }[]
  lastMessage: ImContent &
    Pick<ImMessage, 'nick' | 'nameCard' | 'isRevoked'> & {
      messageForShow: string
      /** In seconds. */
      lastTime: number
      fromAccount: string
    }
}

/** What a phone shows of a message while the app is closed. */
export interface OfflinePushInfo {
  title: string
  description: string
  /** A channel of notices that some phones sort by. */
  androidOPPOChannelID: string
  /** For the app: it gets this text back when the notice is tapped. */
  extension: string
}
