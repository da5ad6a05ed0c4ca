import { Hono } from 'hono'
import { streamSSE } from 'hono/streaming'
import { worldOf, type World } from '../../core'
import { chatsOf, seenBy, type Phone } from './chats'
import { conversationsOf } from './conversations'
import { signedBy } from './identity'
import { deliver, missedBy, tellRevoked } from './messages'

/** A stream is no endpoint with a request and a reply, so it has a route of its own. */
export const routes = new Hono()

/** The way back to a phone: conversations, received messages, and the news that the account signed in elsewhere. */
routes.get('/messaging/stream', context => {
  const { userSig, device = '', since, after } = context.req.query()
  const userID = signedBy(userSig)
  if (!userID) return context.text('userSig is not valid', 401)
  const world = worldOf(context)

  return streamSSE(context, async stream => {
    const phone: Phone = {
      userID,
      device,
      since: Number(since),
      send: (event, data = '', id) =>
        void stream.writeSSE({ event, data: JSON.stringify(data), id: id === undefined ? id : String(id) }),
    }
    if (!takePlace(world, phone)) return phone.send('kickedout')

    const { messages, phones } = chatsOf(world)
    phone.send('conversations', conversationsOf(world, userID))
    const lastSeen = context.req.header('Last-Event-ID') || after
    if (lastSeen) {
      for (const message of missedBy(world, userID, Number(lastSeen)))
        phone.send('message', [seenBy(world, message, userID)], message.number)
      // All of them: the phone may still show one that was taken back while it had no network.
      for (const message of messages) if (message.isRevoked) tellRevoked(world, message, phone)
    }
    phone.send('ready', '', messages.length)
    // If these signs of life stop, the phone connects again.
    phone.send('alive')
    const pulse = setInterval(() => phone.send('alive'), 20_000)
    await new Promise<void>(left => stream.onAbort(left))
    clearInterval(pulse)
    phones.delete(phone)
  })
})

/** An account is signed in on one device, the one where it signed in last. */
function takePlace(world: World, phone: Phone): boolean {
  const { phones } = chatsOf(world)
  const elsewhere = [...phones].filter(
    ({ userID, device }) => userID === phone.userID && device !== phone.device,
  )
  if (elsewhere.some(({ since }) => since > phone.since)) return false
  for (const other of elsewhere) {
    phones.delete(other)
    other.send('kickedout')
  }
  phones.add(phone)
  return true
}

/** Lets a message arrive, for tests: `{ from: '1003', to: '1001', text: '…' }`, or with `type` and `payload`. */
routes.post('/control/message', async context => {
  const { from, to, text, type = 'TIMTextElem', payload = { text } } = await context.req.json()
  deliver(worldOf(context), { from: String(from), to: String(to), type, payload })
  return context.text('ok')
})
