import { shallowRef } from 'vue'
import {
  messaging,
  MessagingFailure,
  noSuchMessage,
  type ImContent,
  type ImMessage,
  type SendOptions,
} from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { bus } from '@/store/bus'
import { connected } from '@/store/messaging'
import { session, type LoginUser } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import { inTurn } from '@/utils/inTurn'
import { asSent, dropFile, keepFile, withKeptFile } from './unsentFiles'

/** A message that hasn't arrived yet, as far as the phone knows. */
export interface Unsent {
  message: ImMessage
  push?: SendOptions['offlinePushInfo']
  /** One that the person has deleted is called off until nobody else can have it. */
  state: 'underWay' | 'failed' | 'calledOff'
}

const boxes = new Map<LoginUser['id'] | undefined, ReturnType<typeof openBox>>()

/**
 * The messages that the user has written and that haven't arrived. There is one box for each user, shared by all pages: a
 * chat may be left while a message is sent, or be opened twice. Each message is kept until it has arrived or the person
 * deletes it, even if the app is killed.
 */
export function outbox(userId = session.user?.id): ReturnType<typeof openBox> {
  const box = boxes.get(userId) ?? openBox(userId)
  boxes.set(userId, box)
  return box
}
messaging.on('ready', () => outbox().askAgain())

/** So long the service takes a message back. */
const recallableSeconds = 120

function openBox(userId: LoginUser['id'] | undefined) {
  const record = userRecord<Unsent[]>('unsentTexts', userId, () => [])
  const unsent = shallowRef<readonly Unsent[]>([])
  const find = (ID: string) => unsent.value.find(({ message }) => message.ID === ID)
  function keep(next: readonly Unsent[]): void {
    unsent.value = next
    record.change(kept => void kept.splice(0, kept.length, ...next))
  }
  const change = (ID: string, to: Partial<Unsent>) =>
    keep(unsent.value.map(one => (one.message.ID === ID ? { ...one, ...to } : one)))
  function discard({ message }: Unsent): void {
    keep(unsent.value.filter(one => one.message.ID !== message.ID))
    dropFile(message)
  }

  // What was under way when the app ended may have failed.
  unsent.value = record.value.map(one => ({
    ...one,
    state: one.state === 'calledOff' ? 'calledOff' : 'failed',
  }))
  for (const { message } of unsent.value)
    withKeptFile(message).then(
      found => change(message.ID, { message: found }),
      () => {},
    )

  /** By id: calls off the sending of a message. */
  const underWay = new Map<string, AbortController>()

  /** The others are not to have what was called off. Without an answer, the service is asked again later. */
  const takeBack = (ID: string) =>
    inTurn(`take back ${ID}`, async () => {
      const one = find(ID)
      if (!one || session.user?.id !== userId) return
      try {
        await messaging.revokeMessage(one.message)
      } catch (reason) {
        const { code } = reason as MessagingFailure
        const isUnknown = code === noSuchMessage
        // A slow service may still be at it.
        const mayArrive = isUnknown && Date.now() / 1000 - one.message.time < recallableSeconds
        if (!code || mayArrive) return
        if (!isUnknown) toast('该消息已送达，不可撤回', 2000)
      }
      discard(one)
    })

  /** The service has a message. */
  function arrived(ID: string): void {
    const one = find(ID)
    if (one?.state === 'calledOff') void takeBack(ID)
    else if (one) discard(one)
  }

  return {
    unsent: unsent as Readonly<typeof unsent>,
    arrived,

    /** Sends a message, or sends it again. After a `MessagingFailure` it stays in the box. */
    async send(message: ImMessage, push?: Unsent['push']): Promise<void> {
      const { ID, conversationID } = message
      if (find(ID)) change(ID, { state: 'underWay' })
      else {
        keep([...unsent.value, { message, push, state: 'underWay' }])
        void keepFile(message)
      }
      const stop = new AbortController()
      underWay.set(ID, stop)
      try {
        await connected()
        const ready = await asSent(message, stop.signal)
        if (ready !== message) change(ID, { message: ready }) // a second attempt doesn't upload it again
        if (session.user?.id !== userId) throw new MessagingFailure(0, '') // somebody else has signed in meanwhile
        const content = { type: ready.type, payload: ready.payload } as ImContent
        const options = { ID, offlinePushInfo: push, signal: stop.signal }
        const sent = await messaging.sendMessage(conversationID, content, options)
        bus.emit('msgSend', sent)
        arrived(ID)
      } catch (failure) {
        if (find(ID)?.state === 'calledOff') void takeBack(ID)
        else change(ID, { state: 'failed' })
        throw failure
      } finally {
        underWay.delete(ID)
      }
    },

    /** Deletes a message for everybody, whether it has arrived or not. */
    callOff(message: ImMessage): void {
      const { ID } = message
      if (find(ID)) change(ID, { state: 'calledOff' })
      else keep([...unsent.value, { message, state: 'calledOff' }])
      // What is under way is taken back when its outcome is known.
      if (underWay.has(ID)) underWay.get(ID)!.abort()
      else void takeBack(ID)
    },

    /** When the connection is back. */
    askAgain(): void {
      for (const { message, state } of unsent.value)
        if (state === 'calledOff' && !underWay.has(message.ID)) void takeBack(message.ID)
    },
  }
}
