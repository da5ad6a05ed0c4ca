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
  /** How many messages a page has; left out, the service decides. */
  pageSize?: number
  /** By what a page of older messages is sorted; left out, it stays in the order in which it came. */
  olderBy?: 'clientTime'
  /** More than so many are not kept when another comes. */
  most: number
  /** This close to its end, the list counts as at the end, and follows new messages. */
  nearEndPx: number
  /** The first message tells its time, however soon the next one follows. */
  alwaysDated: boolean
  /** What happens among them is told between the messages. Each has a card, and can be mentioned. */
  hasMembers: boolean
  /** Stands in place of a message that was taken back. */
  recalled?: Record<ImMessage['flow'], string>
  nameOf(sender: Pick<ImMessage, 'nameCard' | 'nick' | 'from'>): string
  /** Somebody who is named by "toid=" in a received text can be written to. */
  findsPeople: boolean
  /** Classes that a message is handed on to stand there with their own picture. */
  hasClassIcons: boolean
  /** A voice goes on when another page covers the chat. */
  playsOn: boolean
  self(id: string): Promise<Self | undefined>
  /** The title of a notice on the phone, who is said to speak, and which chat a tap on it opens. */
  notice(chat: { id: string; name: string }, self: Self | undefined): Notice
  /** Why there is nothing to read, by the code. */
  unread: Partial<Record<number, string>>
  /** What is said when the service does not take a message. */
  unsent(type: ImMessageType, code: number): string
  /** What is said when a message can't be taken back, by the code. */
  unrecalled: Record<number, string>
}

interface Notice {
  title: string
  speaker: string
  entity: OfflinePushEntity
}

/** Travels with a message to the notice that other phones show of it. */
export interface OfflinePushEntity {
  name: string
  id: number | string
  type: ChatKindName
}

const unsentFiles: Partial<Record<ImMessageType, string>> = {
  TIMImageElem: '图片发送失败',
  TIMVideoFileElem: '发送失败',
}

/** Why somebody is not in a group, by the code. */
const outside: ChatKind['unread'] = { [notAMember]: '您不是该群成员', [noSuchGroup]: '群组已解散' }
const silenced: ChatKind['unread'] = { ...outside, [mutedInGroup]: '您已被群主/管理员禁言' }

/** What differs between the chat of a group and the one of two people. */
export const kinds: Record<ChatKindName, ChatKind> = {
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
    notice: ({ id, name }, self) => ({
      title: name,
      speaker: self?.nameCard || self?.nick || '',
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
    notice: (_, self) => ({
      title: self?.nick ?? '',
      speaker: '',
      entity: { name: self?.nick || self?.userID || '', id: self?.userID ?? '', type: 'single' },
    }),
    unread: {},
    unsent: type => unsentFiles[type] ?? '',
    unrecalled: {
      [tooLateSingle]: '两分钟后不可撤回',
      [notOwnMessage]: '不可撤回对方信息',
    },
  },
}
