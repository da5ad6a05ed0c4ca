import type { Emitter } from '../../events'

/**
 * What the app expects of a messaging service. A conversation's id is "C2C" and the other user's id, "GROUP" and the
 * group's id, or "@TIM#SYSTEM" for notices of the service. What fails is rejected with a `MessagingFailure`.
 */
export interface MessagingClient {
  /** The account that the client is signed in as. */
  readonly userID: string | undefined
  login(userID: string, userSig: string): Promise<void>
  logout(): Promise<void>
  /** Accounts that the service does not know are left out. */
  getUserStatus(userIDs: readonly string[]): Promise<ImUserStatus[]>
  /** The newest conversation first. */
  getConversationList(): Promise<ImConversation[]>
  /** Gives the message as the receivers see it. */
  sendMessage(conversationID: string, message: Pick<ImMessage, 'type' | 'payload'>): Promise<ImMessage>

  /** From then on the group's messages arrive. */
  joinGroup(groupID: string): Promise<'JoinedSuccess' | 'AlreadyInGroup'>
  quitGroup(groupID: string): Promise<void>
  getGroupProfile(groupID: string): Promise<ImGroupProfile>
  /** For the owner and the admins. */
  updateGroupProfile(groupID: string, change: Pick<ImGroupProfile, 'muteAllMembers'>): Promise<void>
  /** Who is no member is left out. */
  getGroupMemberProfile(groupID: string, userIDs: readonly string[]): Promise<ImGroupMember[]>
  getGroupOnlineMemberCount(groupID: string): Promise<number>

  readonly on: Emitter<MessagingEvents>['on']
}

export interface MessagingEvents {
  /** Signed in, and everything else may be asked. */
  ready: void
  messagesReceived: ImMessage[]
  conversationsChanged: void
  /** The same account signed in on another device. */
  kickedOut: void
}

/** Why a group refuses something: only members may do it, or the sender may not speak there now. */
export const notAMember = 10007
export const mutedInGroup = 10017

export class MessagingFailure extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}

export interface ImUserStatus {
  userID: string
  /** 0 unknown, 1 online, 2 offline, 3 signed out. */
  statusType: number
}

export interface ImUserProfile {
  userID: string
  nick: string
  avatar: string
}

export interface ImGroupProfile {
  groupID: string
  name: string
  avatar: string
  /** Only the owner and the admins may speak. */
  muteAllMembers: boolean
}

export interface ImGroupMember extends ImUserProfile {
  role: 'Owner' | 'Admin' | 'Member'
  /** The name in the group. */
  nameCard: string
}

type ImMessageType =
  | 'TIMTextElem'
  | 'TIMImageElem'
  | 'TIMVideoFileElem'
  | 'TIMFileElem'
  | 'TIMSoundElem'
  | 'TIMGroupTipElem'
  | 'TIMCustomElem'
  | 'GroupSystemNoticePayload'

/** What a message holds; its type decides which fields are there. */
interface ImPayload {
  text?: string
  /** Who is mentioned. */
  atUserList?: string[]
  /** What happened in a group: 1 somebody joined, 3 somebody left. */
  operationType?: number
  /** Who did it. */
  operatorID?: string
  groupProfile?: { groupName?: string; name?: string }
}

export interface ImMessage {
  ID: string
  type: ImMessageType
  payload: ImPayload
  conversationID: string
  /** "out" for the own ones. */
  flow: 'in' | 'out'
  from: string
  /** A user, or a group. */
  to: string
  nick: string
  /** The sender's name in the group. */
  nameCard: string
  avatar: string
  /** In seconds, as the service and as the sending device have it. */
  time: number
  clientTime: number
  isRevoked: boolean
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
  groupProfile?: ImGroupProfile
  /** Not empty when somebody mentioned the user in unread messages. */
  groupAtInfoList: { from: string }[]
  lastMessage: {
    type: ImMessageType
    payload: ImPayload
    messageForShow: string
    /** In seconds. */
    lastTime: number
    fromAccount: string
    nick: string
    nameCard: string
    isRevoked: boolean
  }
}
