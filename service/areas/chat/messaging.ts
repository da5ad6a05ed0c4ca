/*
 * Connects phones to the messaging service: single calls come in as requests, and news goes out
 * over a stream of server-sent events. A login gives the signature that both the calls and the
 * stream must show. An open stream is a Phone in the world's `phones`, the set that decides who is
 * online, and takePlace sees to it that an account holds a place there on one device only.
 */
import { Hono } from 'hono'
import { streamSSE } from 'hono/streaming'
import { createHash } from 'node:crypto'
import type { ImMessage, ImUserStatus } from '@/phone/outside/messaging'
import { get, post, Refuse, worldOf, type Call, type World } from '../../core'
import { userOf } from '../account/accounts'
import { chatsOf, conversationsOf, deliver, missedBy, profileOf, seenBy, type Phone } from './chats'
import {
  changeProfile,
  checkMaySpeak,
  groupOf,
  join,
  membersOf,
  onlineMembers,
  profileOfGroup,
  quit,
} from './groups'

get('index', 'center/im', call => ({ type: userOf(call).im_account ? 1 : 0 }))

get('index', 'im/check_im', call => ({ account: userOf(call).im_account }))

post('im', 'index/login', call => {
  const { im_account } = userOf(call)
  if (!im_account) throw new Refuse('还未注册IM账户')
  return { info: { id: im_account, sign: signatureFor(im_account) } }
})

/** Proves to the messaging service who somebody is. It stays the same when the service starts again. */
function signatureFor(userID: string): string {
  // The ID stands readable in front, so that signedBy can take it out and compute the rest again.
  return `${userID}.${createHash('sha256').update(`sample ${userID}`).digest('hex')}`
}

function signedBy(signature = ''): string | undefined {
  const [userID = ''] = signature.split('.')
  return signature === signatureFor(userID) ? userID : undefined
}

function senderOf(call: Call): string {
  const userID = signedBy(call.token)
  if (!userID) throw new Refuse('userSig is not valid')
  return userID
}

post('messaging', 'getConversationList', call => conversationsOf(call.world, senderOf(call)))

post('messaging', 'getUserStatus', call => {
  const own = senderOf(call)
  // The asking user counts as online even without an open stream.
  const online = new Set([own, ...[...chatsOf(call.world).phones].map(({ userID }) => userID)])
  return call
    .list('userIDList')
    .map(String)
    .filter(userID => profileOf(call.world, userID))
    .map<ImUserStatus>(userID => ({ userID, statusType: online.has(userID) ? 1 : 2 }))
})

post('messaging', 'sendMessage', call => {
  const from = senderOf(call)
  const conversationID = call.required('conversationID')
  // "GROUP9001" becomes "9001" and "C2C1003" becomes "1003"; only the beginning is cut.
  const to = conversationID.replace(/^(C2C|GROUP)/, '')
  if (conversationID.startsWith('GROUP')) groupOf(call.world, to)
  const { type, payload } = call.fields as Partial<ImMessage>
  if (!type || typeof payload !== 'object') throw new Refuse('参数错误')
  checkMaySpeak(call.world, to, from)
  return seenBy(call.world, deliver(call.world, { from, to, type, payload }), from)
})

const groupAsked = (call: Call) => groupOf(call.world, call.required('groupID'))

post('messaging', 'joinGroup', call => join(call.world, groupAsked(call), senderOf(call)))
post('messaging', 'quitGroup', call => quit(call.world, groupAsked(call), senderOf(call)))
// senderOf throws or gives an ID that isn't empty, so the right side is reached for every valid
// signature.
post('messaging', 'getGroupProfile', call => senderOf(call) && profileOfGroup(groupAsked(call)))
post('messaging', 'updateGroupProfile', call =>
  changeProfile(groupAsked(call), senderOf(call), call.fields.muteAllMembers),
)
post('messaging', 'getGroupMemberProfile', call => {
  const group = groupAsked(call)
  if (!(senderOf(call) in group.members)) throw new Refuse('您不是群成员')
  return membersOf(call.world, group, call.list('userIDList').map(String))
})
post(
  'messaging',
  'getGroupOnlineMemberCount',
  call => senderOf(call) && onlineMembers(call.world, groupAsked(call)),
)

/** What is no request and reply. */
export const routes = new Hono()

/** The way back to a phone: received messages, and the news that the account signed in elsewhere. */
routes.get('/messaging/stream', context => {
  // The signature is in the query because a browser's EventSource can't set headers.
  const { userSig, device = '', since, after } = context.req.query()
  const userID = signedBy(userSig)
  if (!userID) return context.text('userSig is not valid', 401)
  const world = worldOf(context)

  return streamSSE(context, async stream => {
    const phone: Phone = {
      userID,
      device,
      since: Number(since),
      // An event without an id leaves the last one that the phone remembers as it is, so
      // 'kickedout' doesn't disturb where it goes on.
      send: (event, data = '', id) =>
        void stream.writeSSE({ event, data: JSON.stringify(data), id: id === undefined ? id : String(id) }),
    }
    // Ends the stream before anything missed is sent.
    if (!takePlace(world, phone)) return phone.send('kickedout')

    const { messages, phones } = chatsOf(world)
    // On reconnecting, the browser sends the header by itself, while `after` in the address stays
    // as it was at the start. The header is therefore the newer of the two and goes first.
    const lastSeen = context.req.header('Last-Event-ID') || after
    if (lastSeen)
      for (const message of missedBy(world, userID, Number(lastSeen)))
        phone.send('message', [seenBy(world, message, userID)], message.number)
    // Its id gives the phone a place to go on from even if no message has come yet. Nothing is
    // awaited since takePlace added the phone, so no message can slip in between the missed ones
    // and the new ones.
    phone.send('ready', '', messages.length)
    // The stream closes when this function ends, so it waits here until the phone is gone.
    await new Promise<void>(left => stream.onAbort(left))
    phones.delete(phone)
  })
})

/** An account is signed in on one device, the one where it signed in last. */
function takePlace(world: World, phone: Phone): boolean {
  const { phones } = chatsOf(world)
  const elsewhere = [...phones].filter(
    ({ userID, device }) => userID === phone.userID && device !== phone.device,
  )
  // The time of signing in counts, not that of connecting. If one device signed in at 100 and
  // another at 200, the first is turned away even when it reconnects later.
  if (elsewhere.some(({ since }) => since > phone.since)) return false
  // Another stream of the same device is not in this list and stays until it breaks off, so a
  // phone that reconnects doesn't throw itself out.
  for (const other of elsewhere) {
    phones.delete(other)
    other.send('kickedout')
  }
  phones.add(phone)
  return true
}

/** Lets a message arrive, for tests: `{ from: '1003', to: '1001', text: '…' }`, or with `type` and `payload`. */
routes.post('/control/message', async context => {
  // `payload` is built from `text` only if none is given, which works because `text` is read
  // before it.
  const { from, to, text, type = 'TIMTextElem', payload = { text } } = await context.req.json()
  deliver(worldOf(context), { from: String(from), to: String(to), type, payload })
  return context.text('ok')
})
