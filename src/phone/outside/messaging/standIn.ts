import { settings } from '@/utils/settings'
import { device } from '../../device'
import { Emitter } from '../../events'
import { isOffline, send } from '../../network'
import {
  MessagingFailure,
  type ImConversation,
  type ImGroupMember,
  type ImGroupProfile,
  type ImMessage,
  type ImUserStatus,
  type MessagingClient,
  type MessagingEvents,
} from './client'

const service = `${settings.apiOrigin}/messaging/`

/** An account's place at the sample service. */
interface SignedIn {
  userID: string
  userSig: string
  /** The newest sign-in of an account is the one that counts. */
  since: number
}

const events = new Emitter<MessagingEvents>()
let account: SignedIn | undefined
let stream: EventSource | undefined
/** Number of the last message that arrived: what is missed without a network is asked for afterwards. */
let lastArrived = ''

function connect({ userSig, since }: SignedIn): Promise<void> {
  const query = { userSig, since: String(since), device: device.id, after: lastArrived }
  const opened = new EventSource(`${service}stream?${new URLSearchParams(query)}`)
  stream?.close()
  stream = opened
  opened.addEventListener('message', ({ data, lastEventId }) => {
    lastArrived = lastEventId
    events.emit('messagesReceived', JSON.parse(data) as ImMessage[])
    events.emit('conversationsChanged')
  })
  opened.addEventListener('kickedout', () => {
    leave()
    events.emit('kickedOut')
  })
  return new Promise((ready, refused) => {
    opened.addEventListener('ready', event => {
      lastArrived = (event as MessageEvent).lastEventId
      ready()
      events.emit('ready')
    })
    opened.addEventListener('error', () => refused(new MessagingFailure(0, 'no connection')))
  })
}

function leave(): void {
  stream?.close()
  account = undefined
  lastArrived = ''
}

addEventListener('offline', () => stream?.close())
addEventListener('online', () => account && connect(account).catch(() => {}))

async function ask<T>(operation: string, fields: object = {}): Promise<T> {
  if (!account) throw new MessagingFailure(0, '消息服务未连接，请稍后再试')
  const headers = { 'content-type': 'application/json', Authorization: account.userSig }
  const reply = await send({
    method: 'POST',
    url: service + operation,
    headers,
    body: JSON.stringify(fields),
  }).catch(() => {
    throw new MessagingFailure(0, '网络不稳定，请重试')
  })
  const { code, msg, data } = JSON.parse(await reply.text()) as { code: number; msg: string; data: T }
  if (code !== 1) throw new MessagingFailure(code, msg)
  return data
}

/** Messages travel through the sample service: to other windows, other browsers and back. */
export const messagingStandIn: MessagingClient = {
  get userID() {
    return account?.userID
  },

  async login(userID, userSig) {
    if (account?.userID === userID) throw new MessagingFailure(2025, 'already signed in')
    leave()
    if (isOffline()) throw new MessagingFailure(0, 'no network')
    const mine = (account = { userID, userSig, since: Date.now() })
    try {
      await connect(mine)
    } catch (error) {
      if (account === mine) leave()
      throw error
    }
  },

  async logout() {
    leave()
  },

  getUserStatus: userIDList => ask<ImUserStatus[]>('getUserStatus', { userIDList }),
  getConversationList: () => ask<ImConversation[]>('getConversationList'),

  async sendMessage(conversationID, message) {
    const sent = await ask<ImMessage>('sendMessage', { conversationID, ...message })
    events.emit('conversationsChanged')
    return sent
  },

  joinGroup: groupID => ask('joinGroup', { groupID }),
  quitGroup: groupID => ask('quitGroup', { groupID }),
  getGroupProfile: groupID => ask<ImGroupProfile>('getGroupProfile', { groupID }),
  updateGroupProfile: (groupID, change) => ask('updateGroupProfile', { groupID, ...change }),
  getGroupMemberProfile: (groupID, userIDList) =>
    ask<ImGroupMember[]>('getGroupMemberProfile', { groupID, userIDList }),
  getGroupOnlineMemberCount: groupID => ask<number>('getGroupOnlineMemberCount', { groupID }),

  on: events.on.bind(events),
}
