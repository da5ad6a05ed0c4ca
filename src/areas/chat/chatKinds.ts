import {
  messaging,
  mutedInGroup,
  noSuchGroup,
  notAMember,
  notOwnMessage,
  tooLateInGroup,
  tooLateSingle,
  type ImGroupMember,
  type ImMessage,
  type ImMessageType,
  type ImUserProfile,
} from '@/phone/outside/messaging'
import type { ChatKindName } from './openChat'

/** The user, as the others in a chat see them. */
export type Self = ImUserProfile & Partial<ImGroupMember>

export interface ChatKind {
  /** How many messages are loaded at once; by default the service decides. */
  pageSize?: number
  /** The field by which older messages are sorted; by default they stay as the service sorts them. */
  olderBy?: 'clientTime'
  /** The list keeps this many messages: each new one removes the oldest. */
  most: number
  /** This close to its end, the list counts as at the end, and follows new messages. */
  nearEndPx: number
  /** The first message always has its time above it. */
  alwaysDated: boolean
  /** Shows tips such as joins between the messages; members have a card and can be mentioned. */
  hasMembers: boolean
  /** The text in place of a recalled message. */
  recalled?: Record<ImMessage['flow'], string>
  nameOf(sender: Sender): string
  /** A "toid=" in a received text becomes a link to a chat with that user. */
  findsPeople: boolean
  /** The list of classes to forward to shows each class's own picture. */
  hasClassIcons: boolean
  /** A voice message plays on when another page covers the chat. */
  playsOn: boolean
  self(id: string): Promise<Self | undefined>
  /** The notice that other phones show of a message. */
  notice(chat: { id: string; name: string }, sender: Sender): Notice
  /** Why the messages can't be loaded, by the failure's code. */
  unread: Partial<Record<number, string>>
  /** The toast when a message is refused. */
  unsent(type: ImMessageType, code: number): string
  /** The toast when a message can't be recalled, by the failure's code. */
  unrecalled: Record<number, string>
}

type Sender = Pick<ImMessage, 'nameCard' | 'nick' | 'from'>

interface Notice {
  title: string
  speaker: string
  entity: OfflinePushEntity
}

/** Tells other phones which chat a tap on the notice opens. */
export interface OfflinePushEntity {
  name: string
  id: number | string
  type: ChatKindName
}

const unsentFiles: Partial<Record<ImMessageType, string>> = {
  TIMImageElem: '图片发送失败',
  TIMVideoFileElem: '发送失败',
}

const outside: ChatKind['unread'] = { [notAMember]: '您不是该群成员', [noSuchGroup]: '群组已解散' }
const silenced: ChatKind['unread'] = { ...outside, [mutedInGroup]: '您已被群主/管理员禁言' }

/** What differs between the chat of a group and the one of two people. */
export const chatKinds: Record<ChatKindName, ChatKind> = {
  group: {
    most: 101,
    nearEndPx: 100,
    alwaysDated: false,
    hasMembers: true,
    nameOf: ({ nameCard, nick, from }) => nameCard || nick || from,
    findsPeople: false,
    hasClassIcons: true,
    playsOn: true,
    async self(id) {
      const { userID } = await messaging.getMyProfile()
      return (await messaging.getGroupMemberProfile(id, [userID]))[0]
    },
    notice: ({ id, name }, { nameCard, nick }) => ({
      title: name,
      speaker: nameCard || nick,
      entity: { name, id, type: 'group' },
    }),
    unread: outside,
    unsent: (_, code) => silenced[code] ?? '',
    unrecalled: {
      [tooLateInGroup]: '两分钟后不可撤回',
      [notOwnMessage]: '不可撤回对方信息',
      [notAMember]: '权限不足，仅管理员和群主可撤回',
    },
  },
  single: {
    pageSize: 15,
    olderBy: 'clientTime',
    most: Infinity,
    nearEndPx: 160,
    alwaysDated: true,
    hasMembers: false,
    recalled: { in: '对方撤回了一条消息', out: '你撤回了一条消息' },
    nameOf: ({ nick, from }) => nick || from,
    findsPeople: true,
    hasClassIcons: false,
    playsOn: false,
    self: () => messaging.getMyProfile(),
    notice: (_, { nick, from }) => ({
      title: nick,
      speaker: '',
      entity: { name: nick || from, id: from, type: 'single' },
    }),
    unread: {},
    unsent: type => unsentFiles[type] ?? '',
    unrecalled: {
      [tooLateSingle]: '两分钟后不可撤回',
      [notOwnMessage]: '不可撤回对方信息',
    },
  },
}
