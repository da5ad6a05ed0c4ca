import { computed, watch } from 'vue'
import {
  messaging,
  refused,
  type ImContent,
  type ImMessage,
  type MessagingFailure,
} from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { bus } from '@/store/bus'
import { session } from '@/store/session'
import { chatKinds } from './chatKinds'
import { shownContent } from './messageKinds'
import { conversationOf, type ChatKindName } from './openChat'
import { outbox } from './outbox'
import { ownMessage } from './ownMessage'
import { pushInfo } from './pushInfo'
import { keepSame, rowsOf, type ChatRow } from './rowsOf'
import { useImLoaded } from './useImLoaded'
import type { Unsent } from './unsentList'
import { useMessages } from './useMessages'

/** The chat with the group or user `id`. `title` is the name that the chat was opened with. */
export function useChat(name: ChatKindName, id: string, title = '') {
  const kind = chatKinds[name]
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
  /** The messages of this chat that haven't arrived, by id. Those that are not called off are shown at the end. */
  const unsent = computed(() => {
    const ours = box.unsent.value.filter(({ message }) => message.conversationID === conversationID)
    return new Map(ours.map(one => [one.message.ID, one]))
  })
  // What turns up in the list has arrived: only the reply was lost.
  watch(messages, list => list.forEach(({ ID }) => box.arrived(ID)))

  async function deliver({ message, push }: Pick<Unsent, 'message' | 'push'>): Promise<void> {
    try {
      await box.send(message, { push })
    } catch (reason) {
      const { code, message: why } = reason as MessagingFailure
      if (!code) await newest.load() // it may have arrived all the same
      if (session.user?.id !== userId || unsent.value.get(message.ID)?.state !== 'failed') return
      const words = kind.unsent(shownContent(message).type, code) || (code === refused && why)
      toast(words || (page.seen ? '' : '消息发送失败')) // in the chat itself the message is marked as failed
    }
  }

  return {
    kind,
    self: self.data,
    /** For `LoadState`. */
    newest,
    rows: computed<readonly ChatRow[]>((before = []) => {
      const waiting = [...unsent.value.values()].filter(({ state }) => state !== 'calledOff')
      const arrived = messages.value.filter(({ ID }) => !unsent.value.has(ID))
      const all = [...arrived, ...waiting.map(({ message }) => message)]
      return keepSame(before, rowsOf(all, kind, recalled))
    }),
    unsent,
    recalled: recalled as ReadonlySet<string>,
    older,

    /** Without `isPushed`, phones on which the app is closed show no notice. */
    async send(content: ImContent, isPushed = true): Promise<void> {
      if (session.user?.id !== userId) return // somebody else has signed in during a long upload
      const message = ownMessage(name, id, content, self.data.value)
      const push = isPushed ? pushInfo(kind, { id, name: title }, message) : undefined
      await deliver({ message, push })
    },

    /** Sends a failed message again. */
    async resend(ID: string): Promise<void> {
      const one = unsent.value.get(ID)
      if (one?.state === 'failed') await deliver(one)
    },

    async recall(message: ImMessage): Promise<void> {
      try {
        await messaging.revokeMessage(message)
      } catch (reason) {
        const { code, message: words } = reason as MessagingFailure
        if (recalled.has(message.ID)) return // only the reply was lost
        toast(kind.unrecalled[code] ?? words)
      }
    },

    /** Deletes a message for everybody. The person takes it for unsent, but it may have arrived. */
    callOff: box.callOff,

    /** Deletes a message for this user only. */
    async remove(message: ImMessage): Promise<void> {
      try {
        await messaging.deleteMessage(message)
        drop(message.ID)
      } catch (reason) {
        toast((reason as MessagingFailure).message)
      }
    },
  }
}
