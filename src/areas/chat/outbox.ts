import { shallowRef, type ShallowRef } from 'vue'
import {
  messaging,
  MessagingFailure,
  type ImContent,
  type ImMessage,
  type SendOptions,
} from '@/phone/outside/messaging'
import { bus } from '@/store/bus'
import { connected } from '@/store/messaging'
import { session, type LoginUser } from '@/store/session'
import { userRecord } from '@/store/userRecord'

/** A message that hasn't been sent yet. */
export interface Unsent {
  message: ImMessage
  push?: SendOptions['offlinePushInfo']
  isFailed: boolean
}

type Box = ShallowRef<readonly Unsent[]>

/** One box for each user, shared by all pages: a chat may be left while a message is sent, or be opened twice. */
const boxes = new Map<LoginUser['id'] | undefined, Box>()

const textsOf = (userId: LoginUser['id'] | undefined) => userRecord<Unsent[]>('unsentTexts', userId, () => [])

/**
 * The user's unsent messages. Each is kept until it has arrived or the user deletes it, even if the app is killed; files
 * are lost then.
 */
export function outbox(userId = session.user?.id) {
  const box = boxes.get(userId) ?? shallowRef(textsOf(userId).value.map(one => ({ ...one, isFailed: true })))
  boxes.set(userId, box)

  function keep(next: readonly Unsent[]): void {
    box.value = next
    textsOf(userId).change(kept => void kept.splice(0, kept.length, ...next))
  }
  const discard = (ID: string) => keep(box.value.filter(({ message }) => message.ID !== ID))

  return {
    unsent: box as Readonly<Box>,
    discard,

    /** Sends a message, or sends it again. After a `MessagingFailure` it stays in the box. */
    async send(message: ImMessage, push?: Unsent['push']): Promise<void> {
      const { ID, conversationID, type, payload } = message
      const isThis = (one: Unsent) => one.message.ID === ID
      const mark = (isFailed: boolean) =>
        keep(box.value.map(one => (isThis(one) ? { message, push, isFailed } : one)))
      if (box.value.some(isThis)) mark(false)
      else keep([...box.value, { message, push, isFailed: false }])
      try {
        await connected()
        // During the upload, somebody else has signed in, or the message was deleted.
        if (session.user?.id !== userId || !box.value.some(isThis)) throw new MessagingFailure(0, '')
        const content = { type, payload } as ImContent
        const sent = await messaging.sendMessage(conversationID, content, { ID, offlinePushInfo: push })
        bus.emit('msgSend', sent)
        discard(ID)
      } catch (failure) {
        mark(true)
        throw failure
      }
    },
  }
}
