import type { ImContent, ImGroupProfile, ImMessage, ImUserProfile } from '@/phone/outside/messaging'
import { perWorld, type World } from '../../core'
import { accounts } from '../account/accounts'
import { contacts, system, type GroupMember } from './people'
import { sampleGroups, sampleMessages } from './sample'

/** A message as the service keeps it: the same for everybody who reads it. */
export type Message = ImContent &
  Pick<ImMessage, 'ID' | 'from' | 'to' | 'time' | 'clientTime' | 'isRevoked'> & {
    number: number
    /** The chat it belongs to: a group's id, or the ids of two users. */
    chat: string
  }

export interface Group extends Omit<ImGroupProfile, 'memberCount' | 'ownerID'> {
  /** By user, in the order in which they came. */
  members: Map<string, GroupMember>
  /** "passing": a live room's chat, which isn't among the conversations. "dissolved": the group no longer exists. */
  kind?: 'class' | 'passing' | 'dissolved'
}

/** A phone that is connected. */
export interface Phone {
  userID: string
  device: string
  /** When it signed in, in ms. */
  since: number
  send(event: string, data?: unknown, id?: number): void
}

interface Chats {
  groups: Map<string, Group>
  /** The oldest first. */
  messages: Message[]
  byChat: Map<string, Message[]>
  phones: Set<Phone>
}

export const chatsOf = perWorld<Chats>(() => {
  const now = Math.floor(Date.now() / 1000)
  const chats: Chats = {
    groups: new Map(sampleGroups(now).map(group => [group.groupID, group])),
    messages: [],
    byChat: new Map(),
    phones: new Set(),
  }
  for (const { minutesAgo, from, to, ...content } of sampleMessages) {
    const time = now - minutesAgo * 60
    keep(chats, { ...content, from, to, time, clientTime: time })
  }
  return chats
})

type NewMessage = ImContent & Pick<Message, 'from' | 'to' | 'time' | 'clientTime'> & { ID?: string }

export function keep(chats: Chats, message: NewMessage): Message {
  const { from, to, ID } = message
  const number = chats.messages.length + 1
  const chat = chats.groups.has(to) ? to : [from, to].sort().join(' ')
  const kept = { ...message, ID: ID ?? `${from}-${number}`, number, chat, isRevoked: false }
  chats.messages.push(kept)
  if (!chats.byChat.has(chat)) chats.byChat.set(chat, [])
  chats.byChat.get(chat)!.push(kept)
  return kept
}

export function profileOf(world: World, userID: string): ImUserProfile | undefined {
  const account = accounts(world).find(({ im_account }) => im_account === userID)
  if (!account) return contacts.find(contact => contact.userID === userID)
  return { userID, nick: account.nickname ?? '', avatar: account.avatar ?? '' }
}

/** Whether a user takes part in a chat. */
export function takesPart(world: World, chat: string, userID: string): boolean {
  const group = chatsOf(world).groups.get(chat)
  return group ? group.members.has(userID) : chat.split(' ').includes(userID)
}

/** The id of a chat as the app knows it. In single chats it depends on the user. */
export function conversationID(world: World, chat: string, userID: string): string {
  if (chatsOf(world).groups.has(chat)) return `GROUP${chat}`
  const other = chat.split(' ').find(id => id !== userID) ?? userID
  return other === system ? system : `C2C${other}`
}
export function chatNamed(conversationID: string, userID: string): string {
  if (conversationID.startsWith('GROUP')) return conversationID.slice('GROUP'.length)
  return [userID, conversationID.replace(/^C2C/, '')].sort().join(' ')
}

export function seenBy(world: World, message: Message, reader: string): ImMessage {
  const { number: sequence, chat, ...rest } = message
  const { nick = '', avatar = '' } = profileOf(world, message.from) ?? {}
  return {
    ...rest,
    sequence,
    conversationID: conversationID(world, chat, reader),
    flow: message.from === reader ? 'out' : 'in',
    nick,
    nameCard: chatsOf(world).groups.get(chat)?.members.get(message.from)?.nameCard ?? '',
    avatar,
  }
}
