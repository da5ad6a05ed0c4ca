import type { ShallowRef } from 'vue'
import type { Emitter } from '../../events'
import type { ImContent, ImMessage } from './messages'
import type {
  ImConversation,
  ImGroupMember,
  ImGroupProfile,
  ImUserProfile,
  ImUserStatus,
  OfflinePushInfo,
} from './records'

/**
 * What the app expects of a messaging service. A conversation's id is "C2C" and the other user's id, "GROUP" and the
 * group's id, or "@TIM#SYSTEM" for notices of the service. What fails is rejected with a `MessagingFailure`, and
 * what gets no answer fails in the end. Records are shared by all who read them: nobody writes into one.
 */
export interface MessagingClient {
  /**
   * The account that the client is signed in as, or is signing in as. Nothing after a `login` that has failed, and once the
   * signature is over: the app signs in again.
   */
  readonly userID: string | undefined
  login(userID: string, userSig: string): Promise<void>
  logout(): Promise<void>
  getMyProfile(): Promise<ImUserProfile>
  /** Accounts that the service does not know are left out, here and below. */
  getUserProfile(userIDs: readonly string[]): Promise<ImUserProfile[]>
  getUserStatus(userIDs: readonly string[]): Promise<ImUserStatus[]>

  /**
   * Pinned ones first, then the newest; nothing before somebody has asked for the list, and after the user was signed
   * out. In between it is kept as the service has it, whatever happens on this phone or another: see `liveList`.
   */
  readonly conversations: Readonly<ShallowRef<readonly ImConversation[] | undefined>>
  getConversationList(): Promise<readonly ImConversation[]>
  pinConversation(conversationID: string, isPinned: boolean): Promise<void>
  /** With all its messages, for this user only. */
  deleteConversation(conversationID: string): Promise<void>
  /** What has come by now is read. Without a connection the service is told later, of no more than that. */
  setMessageRead(conversationID: string): Promise<void>

  /** The newest messages, or those before the message `nextReqMessageID`, which can be any that the app has got. */
  getMessageList(conversationID: string, part?: MessagePart): Promise<MessagePage>
  /**
   * Gives the message as the receivers see it. What it names by an address on this phone (blob:) is uploaded first. Texts
   * arrive in the order of the calls, and so do pictures, but no text waits for a picture.
   */
  sendMessage(conversationID: string, content: ImContent, options: SendOptions): Promise<ImMessage>
  /** Takes a message back for everybody. One that never arrived is refused with `noSuchMessage`. */
  revokeMessage(message: ImMessage): Promise<void>
  /** For this user only. */
  deleteMessage(message: ImMessage): Promise<void>

  /** From then on the group's messages arrive. */
  joinGroup(groupID: string): Promise<'JoinedSuccess' | 'AlreadyInGroup'>
  quitGroup(groupID: string): Promise<void>
  getGroupProfile(groupID: string): Promise<ImGroupProfile>
  /** For the owner and the admins. */
  updateGroupProfile(groupID: string, change: GroupChange): Promise<void>
  getGroupMemberList(groupID: string, part: { count: number; offset: number }): Promise<MemberPage>
  /** People who are no members are left out. */
  getGroupMemberProfile(groupID: string, userIDs: readonly string[]): Promise<ImGroupMember[]>
  /** The user's own name in the group. */
  setGroupMemberNameCard(groupID: string, nameCard: string): Promise<void>
  /** For so many seconds; 0 lets the member speak again. */
  setGroupMemberMuteTime(groupID: string, userID: string, muteTime: number): Promise<void>
  getGroupOnlineMemberCount(groupID: string): Promise<number>

  readonly on: Emitter<MessagingEvents>['on']
}

export interface MessagingEvents {
  /** Signed in, or connected again, and everything else may be asked. */
  ready: void
  /** The connection is gone. Unless the user was signed out, the client restores it by itself. */
  disconnected: void
  /**
   * From others, of any chats, in any order. Those that came while there was no connection follow once it is back. What
   * comes twice is heard once.
   */
  messagesReceived: ImMessage[]
  /** Somebody took a message back, on this phone or elsewhere, maybe while this one had no network. */
  messageRevoked: Pick<ImMessage, 'ID' | 'conversationID'>
  /** The same account signed in on another device. */
  kickedOut: void
}

interface MessagePart {
  count?: number
  nextReqMessageID?: string
}

export interface MessagePage {
  /** The oldest first. */
  messageList: ImMessage[]
  /** Of the first one; "" when there is nothing older. */
  nextReqMessageID: string
}

export interface MemberPage {
  memberList: ImGroupMember[]
  /** Of the next page, 0 after the last. */
  offset: number
}

export interface SendOptions {
  /**
   * Made on the phone, so that a message whose reply was lost can be sent again: the service takes an id once. Everybody
   * gets the message under this id, in lists, too. A service with numbers of its own has to carry it along.
   */
  ID: string
  offlinePushInfo?: OfflinePushInfo
  /** Calls the sending off. A message that is already on its way to the service may still arrive. */
  signal?: AbortSignal
}

export type GroupChange = Partial<
  Pick<ImGroupProfile, 'name' | 'introduction' | 'notification' | 'muteAllMembers'>
>
