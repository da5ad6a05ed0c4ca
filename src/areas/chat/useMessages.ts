import { shallowReactive, shallowRef } from 'vue'
import { setBadge } from '@/phone/badge'
import { messaging, type ImMessage, type MessagingFailure } from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { bus } from '@/store/bus'
import { useLoaded } from '@/ui/useLoaded'
import { once } from '@/utils/once'
import { paced } from '@/utils/paced'
import type { ChatKind } from './kinds'
import { withNew, withOlder } from './messageList'

/** The messages of one conversation, the oldest first, as the service has them. */
export function useMessages(kind: ChatKind, conversationID: string) {
  const page = usePage()
  const messages = shallowRef<readonly ImMessage[]>([])
  /** By id: taken back since they came. */
  const recalled = shallowReactive(new Set<string>())
  /** By id: deleted here, though a late reply may bring them once more. */
  const deleted = new Set<string>()
  /** Why the newest messages could not be read. */
  const failure = shallowRef<MessagingFailure>()
  /** Id of the first message, when there are older ones. */
  let cursor = ''
  /** Came since the newest page was asked for, and may be missing in it. */
  let meanwhile: ImMessage[] = []

  const newest = useLoaded(
    async () => {
      meanwhile = []
      try {
        return await messaging.getMessageList(conversationID, { count: kind.pageSize })
      } catch (reason) {
        failure.value = reason as MessagingFailure
        return undefined
      }
    },
    {
      show({ messageList, nextReqMessageID }) {
        failure.value = undefined
        cursor = nextReqMessageID
        messages.value = withNew(messageList, meanwhile).filter(({ ID }) => !deleted.has(ID))
        setBadge(0)
        markRead()
      },
    },
  )

  /** Something was seen that the service still counts as unread. */
  let isSeen = false
  function tellRead(): void {
    if (isSeen) messaging.setMessageRead(conversationID).catch(() => (isSeen = true))
    isSeen = false
  }
  const tellReadSoon = paced(1000, tellRead)
  /** What nobody has seen stays unread: the next show of the page does the rest. */
  function markRead(): void {
    if (!page.seen) return
    isSeen = true
    tellReadSoon()
  }
  page.onHide(tellRead)

  const arrived: ImMessage[] = []
  /** In a lively group ten times a second are enough. */
  const draw = paced(100, () => {
    const [first] = messages.value
    // What was sent long ago, and is only now known to have arrived, belongs to a page that is still to come.
    const isBefore = ({ time }: ImMessage) => Boolean(cursor && first && time < first.time)
    const next = arrived.splice(0).filter(message => !isBefore(message))
    messages.value = withNew(messages.value, next, kind.most)
    // What had to go is older than the rest now.
    if (first && messages.value[0] !== first) cursor = messages.value[0]!.ID
  })
  function add(batch: readonly ImMessage[]): void {
    const ours = batch.filter(message => message.conversationID === conversationID)
    if (!ours.length) return
    arrived.push(...ours)
    if (newest.isLoading.value) meanwhile.push(...ours)
    draw()
    markRead()
  }
  bus.on(kind.event, add)
  bus.on('msgSend', sent => add([sent]))
  messaging.on('messageRevoked', ({ ID }) => recalled.add(ID))

  const older = once(async () => {
    const asked = cursor
    if (!asked) return toast('没有更多消息了')
    try {
      const part = { count: kind.pageSize, nextReqMessageID: asked }
      const { messageList, nextReqMessageID } = await messaging.getMessageList(conversationID, part)
      // The newest page was read anew meanwhile: what was before it no longer joins on.
      if (cursor !== asked) return
      cursor = nextReqMessageID
      if (messageList.length) messages.value = withOlder(messages.value, messageList, kind.olderBy)
      else toast('没有更多消息了')
    } catch (reason) {
      toast((reason as MessagingFailure).message)
    }
  })

  return {
    messages,
    recalled,
    newest,
    failure,
    older,
    drop(ID: string): void {
      deleted.add(ID)
      messages.value = messages.value.filter(message => message.ID !== ID)
    },
  }
}
