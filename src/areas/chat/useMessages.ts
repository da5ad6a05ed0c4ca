import { shallowReactive, shallowRef } from 'vue'
import { setBadge } from '@/phone/badge'
import { messaging, type ImMessage, type MessagingFailure } from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { bus } from '@/store/bus'
import { once } from '@/utils/once'
import { paced } from '@/utils/paced'
import type { ChatKind } from './kinds'
import { beforePage, withNew, withOlder } from './messageList'
import { useImLoaded } from './useImLoaded'

/** The messages of one conversation, the oldest first, as the service has them. */
export function useMessages(kind: ChatKind, conversationID: string) {
  const page = usePage()
  const messages = shallowRef<readonly ImMessage[]>([])
  /** By id: taken back since they came. */
  const recalled = shallowReactive(new Set<string>())
  /** By id: deleted here, though a late reply may bring them once more. */
  const deleted = new Set<string>()
  /** Id of the first message, when there are older ones. */
  let cursor = ''
  /** The person comes to the chat, and begins at its end. When the connection comes back, they stay where they read. */
  let isAnew = true
  /** Came since the newest page was asked for, and may be missing in it. */
  let meanwhile: ImMessage[] = []

  const newest = useImLoaded(
    () => {
      meanwhile = []
      return messaging.getMessageList(conversationID, { count: kind.pageSize })
    },
    {
      show({ messageList, nextReqMessageID }) {
        const before = isAnew ? [] : beforePage(messages.value, messageList)
        if (!before.length) cursor = nextReqMessageID
        isAnew = false
        messages.value = [...before, ...withNew(messageList, meanwhile)].filter(({ ID }) => !deleted.has(ID))
        setBadge(0)
        markRead()
      },
    },
  )
  page.onShow(() => {
    isAnew = true
    void newest.load()
  })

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
  function draw(): void {
    const [first] = messages.value
    // What was sent long ago, and is only now known to have arrived, belongs to a page that is still to come.
    const isBefore = ({ time }: ImMessage) => Boolean(cursor && first && time < first.time)
    const next = arrived.splice(0).filter(message => !isBefore(message))
    messages.value = withNew(messages.value, next, kind.most)
    // What had to go is older than the rest now.
    if (first && messages.value[0] !== first) cursor = messages.value[0]!.ID
  }
  /** In a lively group ten times a second are enough. */
  const drawSoon = paced(100, draw)
  function add(batch: readonly ImMessage[]): void {
    const isOurs = (one: ImMessage) => one.conversationID === conversationID && !deleted.has(one.ID)
    const ours = batch.filter(isOurs)
    if (!ours.length) return
    arrived.push(...ours)
    if (newest.isLoading.value) meanwhile.push(...ours)
    drawSoon()
    markRead()
  }
  bus.on('received', add)
  bus.on('msgSend', sent => {
    add([sent])
    draw() // at once: it no longer waits among the unsent ones
  })
  messaging.on('messageRevoked', ({ ID }) => recalled.add(ID))

  const older = once(async () => {
    if (!newest.data.value) return void (await newest.load())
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
    older,
    deleted: deleted as ReadonlySet<string>,
    drop(ID: string): void {
      deleted.add(ID)
      messages.value = messages.value.filter(message => message.ID !== ID)
    },
  }
}
