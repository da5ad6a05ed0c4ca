/*
 * Takes in messages, hands them out, and keeps what each user has read, pinned or deleted. A sent
 * message passes chatAsked and checkMaySay before deliver stores it and pushes it to the connected
 * phones. Taking a message back marks the one stored copy for everybody, while deleting and
 * reading touch only the user's own place in the conversation. After a change tellConversation is
 * called, so that call has to come last.
 */
import type { ImContent, ImMessage } from '@/phone/outside/messaging'
import {
  mutedInGroup,
  noSuchGroup,
  noSuchMessage,
  notAMember,
  notOwnMessage,
  tooLateInGroup,
  tooLateSingle,
} from '@/phone/outside/messaging/failures'
import { everybody } from '@/phone/outside/messaging/messages'
import { post, Refuse, type Call, type World } from '../../core'
import { accounts } from '../account/accounts'
import { keepFile } from '../app/files'
import {
  chatNamed,
  chatsOf,
  conversationID,
  keep,
  profileOf,
  seenBy,
  takesPart,
  type Message,
  type Phone,
} from './chats'
import { messagesOf, placeOf, tellConversation } from './conversations'
import { senderOf } from './identity'

const now = () => Math.floor(Date.now() / 1000)

/** Keeps a message and hands it to the phones of everybody else it concerns. */
export function deliver(
  world: World,
  message: ImContent & { from: string; to: string; ID?: string; clientTime?: number },
): Message {
  // `time` follows the spread and is therefore the service's own; `clientTime` is a default that
  // the message may replace.
  const time = now()
  const kept = keep(chatsOf(world), { clientTime: time, ...message, time })
  // The sender's phones are passed over, as sendMessage returns the message to them. The number
  // goes along as the event's id, from which a phone can later ask for what it missed.
  for (const phone of chatsOf(world).phones)
    if (phone.userID !== kept.from && takesPart(world, kept.chat, phone.userID))
      phone.send('message', [seenBy(world, kept, phone.userID)], kept.number)
  tellConversation(world, kept.chat)
  return kept
}

/** What arrived for a user after the message `number`. */
export function missedBy(world: World, userID: string, number: number): Message[] {
  // Relies on numbers running from 1 along the list: after number 5, slice(5) begins with number
  // 6.
  return chatsOf(world)
    .messages.slice(number)
    .filter(({ from, chat }) => from !== userID && takesPart(world, chat, userID))
}

/** Tells a phone that a message was taken back, if its user takes part in the chat. */
export function tellRevoked(world: World, { ID, chat }: Message, phone: Phone): void {
  // The conversation's ID is worked out for each phone, because the two sides of a single chat
  // name it after each other.
  if (takesPart(world, chat, phone.userID))
    phone.send('revoked', { ID, conversationID: conversationID(world, chat, phone.userID) })
}

/** The chat that a call is about, if the user may read it. */
function chatAsked(call: Call): string {
  const userID = senderOf(call)
  const asked = call.required('conversationID')
  const chat = chatNamed(asked, userID)
  const group = chatsOf(call.world).groups.get(chat)
  // Asked before membership, so that a group which is gone gets a code of its own. A single chat
  // has no group and goes on to the next check.
  if (group ? group.kind === 'dissolved' : asked.startsWith('GROUP'))
    throw new Refuse('群组已解散', noSuchGroup)
  if (!takesPart(call.world, chat, userID)) throw new Refuse('您不是该群成员', notAMember)
  return chat
}

post('messaging', 'getMessageList', call => {
  const userID = senderOf(call)
  const chat = chatAsked(call)
  const all = messagesOf(call.world, userID, chat)
  // The user may have deleted that one since.
  const next = chatsOf(call.world)
    .byChat.get(chat)
    ?.find(({ ID }) => ID === call.text('nextReqMessageID'))
  // The page ends before the number of the named message, not at a remembered position, so new
  // messages don't shift it. With 7 messages and a count of 3, the pages span 4 to 7, 1 to 4 and 0
  // to 1. An unknown ID gives the newest page.
  const end = next ? all.filter(({ number }) => number < next.number).length : all.length
  const begin = Math.max(0, end - call.number('count', 20))
  return {
    messageList: all.slice(begin, end).map(message => seenBy(call.world, message, userID)),
    nextReqMessageID: begin ? all[begin]!.ID : '',
  }
})

/**
 * What a user may send. Group tips are not among these; they come from the service itself.
 */
const written = new Set<unknown>([
  'TIMTextElem',
  'TIMImageElem',
  'TIMVideoFileElem',
  'TIMFileElem',
  'TIMSoundElem',
  'TIMCustomElem',
])

post('messaging', 'sendMessage', call => {
  const { world } = call
  const from = senderOf(call)
  const chat = chatAsked(call)
  const ID = call.text('ID') || undefined
  // Looked for in all chats, so an ID that somebody else has used is refused. A repeat returns
  // before the checks on content and mutes, and so succeeds even if the sender was muted in
  // between.
  const known = ID && chatsOf(world).messages.find(message => message.ID === ID)
  if (known && known.from !== from) throw new Refuse('参数错误')
  // The message was sent before, and its reply was lost. It isn't delivered twice.
  if (known) return seenBy(world, known, from)

  const { type, payload } = call.fields as Partial<ImMessage>
  if (!written.has(type) || typeof payload !== 'object' || !payload) throw new Refuse('参数错误')
  const content = { type, payload } as ImContent
  checkMaySay(world, chat, from, content)
  // A single chat is named by both IDs with a space between them: in "1001 1003" a message from
  // 1001 goes to 1003. In a chat with oneself no other ID is found, and `from` is used.
  const to = chatsOf(world).groups.has(chat) ? chat : (chat.split(' ').find(id => id !== from) ?? from)
  return seenBy(world, deliver(world, { ...content, from, to, ID }), from)
})

function checkMaySay(world: World, chat: string, from: string, { type, payload }: ImContent): void {
  const group = chatsOf(world).groups.get(chat)
  if (!group) {
    if (chat.split(' ').some(id => !profileOf(world, id))) throw new Refuse('用户不存在')
    return
  }
  // The member is there because chatAsked has refused everybody else; call this only after it.
  const { role, muteUntil } = group.members.get(from)!
  // A personal mute holds for any role, the silence for all only for plain members.
  if (muteUntil > now() || (group.muteAllMembers && role === 'Member'))
    throw new Refuse('禁言中', mutedInGroup)
  const isToAll = type === 'TIMTextElem' && payload.atUserList?.includes(everybody)
  // The account decides here, not the role in the group: an admin who is no teacher is refused.
  const isTeacher = accounts(world).some(one => one.im_account === from && Number(one.teacher) === 1)
  if (isToAll && !isTeacher) throw new Refuse('只有老师可以提醒全体成员', notAMember)
}

post('messaging', 'upload', call => {
  senderOf(call)
  if (!call.file) throw new Refuse('请选择文件')
  return keepFile(call.world, call.file)
})

/** The message that a call is about, if the user has it. */
function messageAsked(call: Call): Message {
  const ID = call.required('ID')
  const message = chatsOf(call.world).messages.find(message => message.ID === ID)
  // A message in a chat of others is answered like one that doesn't exist.
  if (!message || !takesPart(call.world, message.chat, senderOf(call)))
    throw new Refuse('消息不存在', noSuchMessage)
  return message
}

/**
 * In seconds. After exactly 120 a message can still be taken back, after 121 no longer.
 */
const recallable = 120

post('messaging', 'revokeMessage', call => {
  const { world } = call
  const userID = senderOf(call)
  const message = messageAsked(call)
  const group = chatsOf(world).groups.get(message.chat)
  if (message.from !== userID && !group) throw new Refuse('不可撤回对方信息', notOwnMessage)
  // In a group, owners and admins may take back what others wrote, within the same time limit.
  if (message.from !== userID && group?.members.get(userID)?.role === 'Member')
    throw new Refuse('权限不足', notAMember)
  if (now() - message.time > recallable)
    throw new Refuse('已超过撤回时间', group ? tooLateInGroup : tooLateSingle)

  // The message stays in the list, so the numbers after it don't move.
  message.isRevoked = true
  for (const phone of chatsOf(world).phones) tellRevoked(world, message, phone)
  tellConversation(world, message.chat)
})

post('messaging', 'deleteMessage', call => {
  const userID = senderOf(call)
  const { chat, ID } = messageAsked(call)
  placeOf(call.world, userID, chat).deleted.add(ID)
  tellConversation(call.world, chat, userID)
})

/** Adds an endpoint that changes the user's side of a conversation, up to the last message that their phone had got. */
function onConversation(
  operation: string,
  change: (place: ReturnType<typeof placeOf>, last: number, call: Call) => void,
) {
  post('messaging', operation, call => {
    const userID = senderOf(call)
    const chat = chatNamed(call.required('conversationID'), userID)
    const newest = chatsOf(call.world).byChat.get(chat)?.at(-1)?.number ?? 0
    // If the newest is 12 and the phone had got 10, messages 11 and 12 stay untouched. An `upTo`
    // beyond the newest is cut down to it.
    const last = Math.min(newest, call.number('upTo', newest))
    change(placeOf(call.world, userID, chat), last, call)
    tellConversation(call.world, chat, userID)
  })
}
// Never goes back, so a call that arrives late can't make read messages unread again.
onConversation('setMessageRead', (place, last) => (place.readTo = Math.max(place.readTo, last)))
onConversation('pinConversation', (place, _, call) => (place.isPinned = call.fields.isPinned === true))
// Hides what came up to `last` without removing it; a later message brings the conversation back.
onConversation('deleteConversation', (place, last) => {
  place.deletedTo = last
  place.isPinned = false
})
