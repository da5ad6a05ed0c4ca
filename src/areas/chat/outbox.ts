import { messaging, MessagingFailure, type ImContent, type ImMessage } from '@/phone/outside/messaging'
import { bus } from '@/store/bus'
import { connected } from '@/store/messaging'
import { session, type LoginUser } from '@/store/session'
import { pause } from '@/utils/pause'
import { callingOff } from './callingOff'
import { asSent } from './unsentFiles'
import { unsentList, type Unsent } from './unsentList'

const boxes = new Map<LoginUser['id'] | undefined, ReturnType<typeof openBox>>()

/**
 * Sends what a user writes. All pages share the box: a chat may be left while a message is sent, or be opened twice.
 *
 * A message stays in the box until it has arrived. One that the person deletes may have arrived all the same, if only the
 * reply was lost. So it stays, too, but out of sight, until the service has taken it back.
 */
export function outbox(userId = session.user?.id): ReturnType<typeof openBox> {
  const box = boxes.get(userId) ?? openBox(userId)
  boxes.set(userId, box)
  return box
}

/** For a deleted account: nothing of theirs is sent any more, and their files leave the phone. */
export const removeUnsent = (userId: LoginUser['id']) => outbox(userId).empty()

/** Goes on taking back what the user had deleted when the app ended, or somebody else signed in. */
export const takeBackDeleted = () => outbox().takeBack()

/** A slow sign-in mustn't fail what is written meanwhile: what has failed waits for the person to send it again. */
const patienceMs = 20_000

interface SendingOptions {
  push?: Unsent['push']
  /** For one of many messages. All are in the box at once: none is lost if the phone ends the app meanwhile. */
  afterMs?: number
}

function openBox(userId: LoginUser['id'] | undefined) {
  const unsent = unsentList(userId)
  const isSignedIn = () => session.user?.id === userId
  /** By the id of a message that is being sent: stops that. */
  const underWay = new Map<string, AbortController>()
  /** What is under way must not be overtaken by its recall. */
  const takeBack = callingOff(unsent, ID => underWay.has(ID) || !isSignedIn())

  /** The service has a message. */
  function arrived(ID: string): void {
    const one = unsent.find(ID)
    if (one && one.state !== 'calledOff') unsent.remove(one.message)
  }

  return {
    unsent: unsent.all,
    arrived,
    takeBack,

    /** Sends a message, or sends it again. After a `MessagingFailure` it stays in the box. */
    async send(message: ImMessage, { push, afterMs = 0 }: SendingOptions = {}): Promise<void> {
      const { ID, conversationID } = message
      if (unsent.find(ID)) unsent.change(ID, { state: 'underWay' })
      else unsent.add({ message, push, state: 'underWay' })
      const stop = new AbortController()
      underWay.set(ID, stop)
      try {
        await connected(patienceMs)
        if (afterMs) await pause(afterMs)
        const ready = await asSent(message, stop.signal)
        if (ready !== message) unsent.change(ID, { message: ready }) // a second attempt doesn't upload it again
        if (!isSignedIn()) throw new MessagingFailure(0) // somebody else must not send it
        const content = { type: ready.type, payload: ready.payload } as ImContent
        const options = { ID, offlinePushInfo: push, signal: stop.signal }
        bus.emit('msgSend', await messaging.sendMessage(conversationID, content, options))
        arrived(ID)
      } catch (failure) {
        if (unsent.find(ID)?.state !== 'calledOff') unsent.change(ID, { state: 'failed' })
        throw failure
      } finally {
        underWay.delete(ID)
        takeBack()
      }
    },

    /** Deletes a message for everybody, whether it has arrived or not. */
    callOff(message: ImMessage): void {
      const { ID } = message
      if (unsent.find(ID)) unsent.change(ID, { state: 'calledOff' })
      else unsent.add({ message, state: 'calledOff' })
      underWay.get(ID)?.abort()
      takeBack()
    },

    empty(): void {
      underWay.forEach(stop => stop.abort())
      unsent.all.value.forEach(({ message }) => unsent.remove(message))
    },
  }
}
