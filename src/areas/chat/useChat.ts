import { computed, watch } from 'vue'
import { messaging, type ImContent, type ImMessage, type MessagingFailure } from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { bus } from '@/store/bus'
import { session } from '@/store/session'
import { shownContent } from './contents'
import { kinds } from './kinds'
import { conversationOf, type ChatKindName } from './openChat'
import { outbox, type Unsent } from './outbox'
import { ownMessage } from './ownMessage'
import { pushInfo } from './pushInfo'
import { keepSame, rowsOf, type Row } from './rowsOf'
import { useImLoaded } from './useImLoaded'
import { useMessages } from './useMessages'

/** The chat with the group or user `id`. `title` is the name that the chat was opened with. */
export function useChat(name: ChatKindName, id: string, title = '') {
  const kind = kinds[name]
  const conversationID = conversationOf(name, id)
  const userId = session.user?.id
  const page = usePage()
  page.staysOffline = true // without a network the error page would replace the chat
  const { messages, recalled, newest, older, drop } = useMessages(kind, conversationID)

  /** The user's own profile in this chat. */
  const self = useImLoaded(() => kind.self(id))
  const isAboutSelf = ({ type, payload }: ImMessage) =>
    type === 'TIMGroupTipElem' &&
    [7, 20].includes(payload.operationType) &&
    payload.groupProfile?.to === messaging.userID
  bus.on('received', batch => batch.some(isAboutSelf) && void self.load())
  page.onShow(() => void self.load()) // the user may have changed their name in the group

  const box = outbox()
  /** The unsent messages of this chat by id. They are shown at the end of the list. */
  const unsent = computed(() => {
    const ours = box.unsent.value.filter(({ message }) => message.conversationID === conversationID)
    return new Map(ours.map(one => [one.message.ID, one]))
  })
  // An unsent message that turns up in the list has arrived: only the reply was lost.
  watch(messages, list => list.forEach(({ ID }) => unsent.value.has(ID) && box.discard(ID)))

  /** The ids of messages that were deleted before it was known that they had arrived. */
  const thrown = new Set<string>()
  /** The others are not to have such a message either. */
  async function takeBack(message: ImMessage): Promise<void> {
    thrown.delete(message.ID)
    await messaging.revokeMessage(message)
    await messaging.deleteMessage(message)
  }
  const tellWhy = ({ code, message: words }: MessagingFailure) => toast(kind.unrecalled[code] ?? words)
  watch(newest.data, page => {
    for (const one of page?.messageList ?? []) if (thrown.has(one.ID)) takeBack(one).catch(tellWhy)
  })

  async function deliver({ message, push }: Pick<Unsent, 'message' | 'push'>): Promise<void> {
    try {
      await box.send(message, push)
      if (thrown.has(message.ID)) await takeBack(message).catch(tellWhy)
    } catch (reason) {
      const { code } = reason as MessagingFailure
      if (!code) await newest.load() // it may have arrived all the same
      if (session.user?.id !== userId || !unsent.value.has(message.ID)) return
      const words = kind.unsent(shownContent(message).type, code)
      toast(words || (page.seen ? '' : '消息发送失败')) // in the chat itself the message is marked as failed
    }
  }

  return {
    kind,
    self: self.data,
    /** For `LoadState`. */
    newest,
    rows: computed<readonly Row[]>((before = []) => {
      const waiting = [...unsent.value.values()].map(({ message }) => message)
      return keepSame(before, rowsOf([...messages.value, ...waiting], kind, recalled))
    }),
    unsent,
    recalled: recalled as ReadonlySet<string>,
    older,

    /** Without `isPushed`, phones on which the app is closed show no notice. */
    async send(content: ImContent, isPushed = true): Promise<void> {
      if (session.user?.id !== userId) return // somebody else has signed in during a long upload
      const message = ownMessage(name, id, content, self.data.value)
      const push = isPushed ? pushInfo(kind, { id, name: title }, self.data.value, content) : undefined
      await deliver({ message, push })
    },

    /** Sends a failed message again. */
    async resend(ID: string): Promise<void> {
      const one = unsent.value.get(ID)
      if (one?.isFailed) await deliver(one)
    },

    async recall(message: ImMessage): Promise<void> {
      try {
        await messaging.revokeMessage(message)
        recalled.add(message.ID)
      } catch (reason) {
        tellWhy(reason as MessagingFailure)
      }
    },

    /** Deletes a message for this user only, or for good if it `isUnsent` in the eyes of the person. */
    async remove(message: ImMessage, isUnsent = false): Promise<void> {
      const { ID } = message
      if (unsent.value.has(ID)) {
        thrown.add(ID)
        drop(ID)
        return box.discard(ID)
      }
      try {
        await (isUnsent ? takeBack(message) : messaging.deleteMessage(message)) // it may have arrived meanwhile
        drop(ID)
      } catch (reason) {
        tellWhy(reason as MessagingFailure)
      }
    },
  }
}
