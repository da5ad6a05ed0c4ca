import type { ImConversation, ImMessage, ImUserProfile } from '@/phone/outside/messaging'
import { perWorld, type World } from '../../core'
import { accounts } from '../account/accounts'
import { contacts, groups, messages, muted, system, type Group } from './sample'

/** A message as the service keeps it: the same for everybody who reads it. */
export interface Message extends Pick<ImMessage, 'type' | 'payload' | 'from' | 'to' | 'time' | 'isRevoked'> {
  number: number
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
  groups: Group[]
  messages: Message[]
  /** Number of the last message that everybody has read. */
  read: number
  phones: Set<Phone>
}

export const chatsOf = perWorld<Chats>(() => {
  const now = Math.floor(Date.now() / 1000)
  return {
    groups: groups.map(group => ({ ...group, members: { ...group.members } })),
    messages: messages.map(({ minutesAgo, text, ...message }, index) => ({
      number: index + 1,
      type: 'TIMTextElem',
      payload: { text },
      isRevoked: false,
      time: now - minutesAgo * 60,
      ...message,
    })),
    read: messages.filter(({ minutesAgo }) => minutesAgo > 24 * 60).length,
    phones: new Set(),
  }
})

export function profileOf(world: World, userID: string): ImUserProfile | undefined {
  const account = accounts(world).find(({ im_account }) => im_account === userID)
  if (!account) return contacts.find(contact => contact.userID === userID)
  return { userID, nick: account.nickname ?? '', avatar: account.avatar ?? '' }
}

/** Keeps a message and hands it to the phones of everybody else it concerns. */
export function deliver(world: World, message: Pick<Message, 'from' | 'to' | 'type' | 'payload'>): Message {
  const { messages, phones } = chatsOf(world)
  const kept = {
    ...message,
    number: messages.length + 1,
    time: Math.floor(Date.now() / 1000),
    isRevoked: false,
  }
  messages.push(kept)
  for (const phone of phones)
    if (phone.userID !== kept.from && concerns(world, kept, phone.userID))
      phone.send('message', [seenBy(world, kept, phone.userID)], kept.number)
  return kept
}

/** What arrived for a user after the message `number`. */
export function missedBy(world: World, userID: string, number: number): Message[] {
  return chatsOf(world).messages.filter(
    message => message.number > number && message.from !== userID && concerns(world, message, userID),
  )
}

export const groupNamed = (world: World, id: string) =>
  chatsOf(world).groups.find(({ groupID }) => groupID === id)

function concerns(world: World, { from, to }: Message, userID: string): boolean {
  const group = groupNamed(world, to)
  return group ? userID in group.members : from === userID || to === userID
}

export function seenBy(world: World, message: Message, reader: string): ImMessage {
  const { number, from, to, time } = message
  const other = from === reader ? to : from
  const { nick = '', avatar = '' } = profileOf(world, from) ?? {}
  return {
    ...message,
    ID: `${from}-${number}`,
    conversationID: groupNamed(world, to) ? `GROUP${to}` : other === system ? system : `C2C${other}`,
    flow: from === reader ? 'out' : 'in',
    nick,
    nameCard: '',
    avatar,
    clientTime: time,
  }
}

/** Everything a user has received or written, by conversation; the one with the newest message first. */
export function conversationsOf(world: World, userID: string): ImConversation[] {
  const { messages } = chatsOf(world)
  const byConversation = new Map<string, Message[]>()
  const isKept = (message: Message) =>
    concerns(world, message, userID) && !groupNamed(world, message.to)?.isPassing
  for (const message of messages.filter(isKept).reverse()) {
    const { conversationID } = seenBy(world, message, userID)
    byConversation.set(conversationID, [...(byConversation.get(conversationID) ?? []), message])
  }
  return [...byConversation].map(([id, newestFirst]) => summary(world, userID, id, newestFirst))
}

function summary(world: World, userID: string, conversationID: string, messages: Message[]): ImConversation {
  const newest = messages[0]!
  const unread = messages.filter(({ number, from }) => number > chatsOf(world).read && from !== userID)
  const group = groupNamed(world, newest.to)
  const { nick, nameCard } = seenBy(world, newest, userID)
  return {
    conversationID,
    type: group ? 'GROUP' : conversationID === system ? system : 'C2C',
    unreadCount: unread.length,
    messageRemindType: muted.has(`${userID} ${conversationID}`) ? 'AcceptNotNotify' : 'Accept',
    isPinned: false,
    remark: '',
    userProfile: group ? undefined : profileOf(world, conversationID.replace('C2C', '')),
    groupProfile: group,
    groupAtInfoList: unread
      .filter(({ payload }) => payload.atUserList?.includes(userID))
      .map(({ from }) => ({ from })),
    lastMessage: {
      type: newest.type,
      payload: newest.payload,
      messageForShow: newest.payload.text ?? '',
      lastTime: newest.time,
      fromAccount: newest.from,
      nick,
      nameCard,
      isRevoked: newest.isRevoked,
    },
  }
}
