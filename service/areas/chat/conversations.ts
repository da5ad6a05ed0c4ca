import type { ImConversation } from '@/phone/outside/messaging'
import { everybody, textOf } from '@/phone/outside/messaging/messages'
import { perWorld, type World } from '../../core'
import { chatsOf, conversationID, profileOf, seenBy, takesPart, type Message } from './chats'
import { system } from './people'
import { longAgo, pinned, quiet, sampleMessages } from './sample'

/** What a user has read and deleted in a chat, as numbers of messages, and how it is listed. */
interface Place {
  readTo: number
  /** The user deleted the conversation, with everything up to here. */
  deletedTo: number
  deleted: Set<string>
  isPinned: boolean
}

const places = perWorld<Map<string, Place>>(() => new Map())

export function placeOf(world: World, userID: string, chat: string): Place {
  const key = `${userID} in ${chat}`
  const readTo = sampleMessages.filter(({ minutesAgo }) => minutesAgo > longAgo).length
  const isPinned = pinned.has(`${userID} ${chat}`)
  const place = places(world).get(key) ?? { readTo, deletedTo: 0, deleted: new Set(), isPinned }
  places(world).set(key, place)
  return place
}

/** The messages of a chat that a user hasn't deleted, the oldest first. */
export function messagesOf(world: World, userID: string, chat: string): Message[] {
  const { deletedTo, deleted } = placeOf(world, userID, chat)
  const all = chatsOf(world).byChat.get(chat) ?? []
  return all.filter(({ number, ID }) => number > deletedTo && !deleted.has(ID))
}

const isMention = ({ type, payload }: Message, userID: string) =>
  type === 'TIMTextElem' && payload.atUserList?.some(id => id === userID || id === everybody)

/** A chat as an entry of the user's list of conversations. Without messages it has no entry. */
export function conversationOf(world: World, userID: string, chat: string): ImConversation | undefined {
  const group = chatsOf(world).groups.get(chat)
  const messages = messagesOf(world, userID, chat)
  const newest = messages.at(-1)
  if (!newest || group?.kind === 'passing' || !takesPart(world, chat, userID)) return undefined

  const { readTo, isPinned } = placeOf(world, userID, chat)
  const unread = messages.filter(
    ({ number, from, type, isRevoked }) =>
      number > readTo && from !== userID && type !== 'TIMGroupTipElem' && !isRevoked,
  )
  const id = conversationID(world, chat, userID)
  const { nick, nameCard } = seenBy(world, newest, userID)
  return {
    conversationID: id,
    type: group ? 'GROUP' : id === system ? system : 'C2C',
    unreadCount: unread.length,
    messageRemindType: quiet.has(`${userID} ${id}`) ? 'AcceptNotNotify' : 'Accept',
    isPinned,
    remark: '',
    userProfile: group ? undefined : profileOf(world, id.replace('C2C', '')),
    groupProfile: group && { groupID: group.groupID, name: group.name, avatar: group.avatar },
    groupAtInfoList: unread.filter(one => isMention(one, userID)).map(({ from }) => ({ from })),
    lastMessage: {
      ...newest,
      messageForShow: textOf(newest),
      lastTime: newest.time,
      fromAccount: newest.from,
      nick,
      nameCard,
    },
  }
}

export function conversationsOf(world: World, userID: string): ImConversation[] {
  const chats = [...chatsOf(world).byChat.keys()]
  return chats.flatMap(chat => conversationOf(world, userID, chat) ?? [])
}

/** Tells the phones of everybody in a chat, or of one user only, how its conversation stands. */
export function tellConversation(world: World, chat: string, only?: string): void {
  if (chatsOf(world).groups.get(chat)?.kind === 'passing') return
  const { phones, messages } = chatsOf(world)
  for (const phone of phones) {
    const { userID } = phone
    if (only ? userID !== only : !takesPart(world, chat, userID)) continue
    const id = conversationID(world, chat, userID)
    const news = conversationOf(world, userID, chat) ?? { conversationID: id }
    phone.send('conversation', news, messages.length)
  }
}
