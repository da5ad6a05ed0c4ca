import { settings } from '@/utils/settings'
import { device } from '../../device'
import { Emitter } from '../../events'
import { isOffline, send } from '../../network'
import type { MessagingEvents } from './client'
import { alreadySignedIn, MessagingFailure, refused } from './failures'
import { liveList, type ConversationNews } from './liveList'
import type { ImMessage } from './messages'
import type { ImConversation } from './records'

const service = `${settings.apiOrigin}/messaging/`
/** After the service has refused the connection. */
const retryAfterMs = 3000
/** Otherwise a request that hangs would hold up for a minute what is written next, though the network is back. */
const timeoutMs = 15_000

/** An account's place at the sample service. */
interface Account {
  userID: string
  userSig: string
  /** The newest sign-in of an account is the one that counts. */
  since: number
}

export const events = new Emitter<MessagingEvents>()
export const list = liveList()

let account: Account | undefined
let stream: EventSource | undefined
/** Settles when the service answers the sign-in. A lost connection is restored beside what is asked meanwhile. */
let connected: Promise<void> | undefined
/** Number of the last message that arrived: what is missed without a network is asked for afterwards. */
let lastArrived = ''

export const ownID = () => account?.userID
/** What the user does with a conversation holds for what was in it by then, also when the service hears of it late. */
export const asOfNow = (conversationID: string) => ({ conversationID, upTo: lastArrived })

let silence = 0
/** The service says "alive" every 20 seconds. After a longer silence the connection is dead, whatever the browser thinks. */
function alive(): void {
  clearTimeout(silence)
  silence = window.setTimeout(() => (disconnect(), reconnect()), 50_000)
}

/** What the service tells by itself. It begins with the list of conversations. */
const heard = {
  alive,
  conversations: (all: ImConversation[]) => list.begin(all),
  conversation: (one: ConversationNews) => list.hear(one),
  message: (messages: ImMessage[]) => events.emit('messagesReceived', messages),
  revoked: (message: MessagingEvents['messageRevoked']) => events.emit('messageRevoked', message),
  kickedout() {
    leave()
    events.emit('kickedOut')
  },
}

function connect({ userSig, since }: Account): Promise<void> {
  const query = { userSig, since: String(since), device: device.id, after: lastArrived }
  const opened = new EventSource(`${service}stream?${new URLSearchParams(query)}`)
  stream?.close()
  stream = opened
  alive()
  for (const [event, hear] of Object.entries(heard))
    opened.addEventListener(event, ({ data, lastEventId }: MessageEvent<string>) => {
      if (lastEventId) lastArrived = lastEventId
      hear(JSON.parse(data) as never)
    })
  return new Promise((ready, refused) => {
    opened.addEventListener('ready', event => {
      lastArrived = (event as MessageEvent).lastEventId
      ready()
      events.emit('ready')
    })
    // The browser connects again by itself, unless the service has answered with an error. "ready" comes anew then.
    opened.addEventListener('error', () => {
      refused(new MessagingFailure(0))
      events.emit('disconnected')
      if (opened.readyState === EventSource.CLOSED)
        setTimeout(() => stream === opened && !isOffline() && reconnect(), retryAfterMs)
    })
  })
}

function reconnect(): void {
  if (account) connect(account).catch(() => {}) // the browser or the error's listener tries again
}

export async function enter(userID: string, userSig: string): Promise<void> {
  if (account?.userID === userID) throw new MessagingFailure(alreadySignedIn, 'already signed in')
  leave()
  if (isOffline()) throw new MessagingFailure(0, 'no network')
  const mine = (account = { userID, userSig, since: Date.now() })
  try {
    await (connected = connect(mine))
  } catch (error) {
    if (account === mine) leave()
    throw error
  }
}

export function leave(): void {
  disconnect()
  account = connected = undefined
  lastArrived = ''
  list.begin(undefined)
}

/** The browser tells nobody of a stream that is closed on purpose. */
function disconnect(): void {
  clearTimeout(silence)
  stream?.close()
  stream?.dispatchEvent(new Event('error'))
}
addEventListener('offline', disconnect)
addEventListener('online', reconnect)

/** The account that is signed in. While the client signs in, whoever asks waits for that. */
export async function signedIn(): Promise<Account> {
  await connected
  if (!account) throw new MessagingFailure(0, '消息服务未连接，请稍后再试')
  return account
}

/** Asks for an operation; a form brings a file. `signal` calls it off. */
export async function ask<T>(
  operation: string,
  fields: object | FormData = {},
  signal?: AbortSignal,
): Promise<T> {
  const { userSig } = await signedIn()
  const isForm = fields instanceof FormData
  const { code, msg, data } = await send({
    method: 'POST',
    url: service + operation,
    headers: { Authorization: userSig, ...(!isForm && { 'content-type': 'application/json' }) },
    body: isForm ? fields : JSON.stringify(fields),
    timeoutMs: isForm ? undefined : timeoutMs,
    signal,
  })
    .then(async reply => JSON.parse(await reply.text()) as { code: number; msg: string; data: T })
    .catch(() => {
      throw new MessagingFailure(0) // a gateway's page is none either
    })
  if (code !== 1) throw new MessagingFailure(code || refused, msg)
  return data
}
