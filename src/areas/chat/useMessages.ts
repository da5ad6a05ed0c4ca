import { shallowReactive, shallowRef } from 'vue'
import { setBadge } from '@/phone/badge'
import { messaging, type ImMessage, type MessagingFailure } from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { bus } from '@/store/bus'
import { once } from '@/utils/once'
import { paced } from '@/utils/paced'
import { restBelow } from '@/utils/watchEnd'
import type { ChatKind } from './chatKinds'
import { beforePage, withNew, withOlder } from './messageList'
import { useImLoaded } from './useImLoaded'
import { useReadMark } from './useReadMark'

/** The messages of a conversation that the service has, the oldest first. */
export function useMessages(kind: ChatKind, conversationID: string) {
  const page = usePage()
  const markRead = useReadMark(conversationID)
  const messages = shallowRef<readonly ImMessage[]>([])
  /** The ids of messages that were recalled after they were loaded. */
  const recalled = shallowReactive(new Set<string>())
  /** The ids of deleted messages: a late reply may still contain them. */
  const deleted = new Set<string>()
  /** Where the page of older messages begins; "" if there are none. */
  let cursor = ''
  /**
   * The page has just been shown: the list begins anew at its end. Loaded messages stay after a lost connection, and
   * while somebody is reading older ones.
   */
  let isAnew = true
  /** Messages that were received while the newest page was loading, which may lack them. */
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
    isAnew = !readsOlder()
    void newest.load()
  })

  /** While somebody reads older messages, none is removed for a new one. */
  const readsOlder = () => page.scroller !== null && restBelow(page.scroller) > kind.nearEndPx

  const arrived: ImMessage[] = []
  function draw(): void {
    const [first] = messages.value
    // An own message whose arrival was noticed late may belong to an older page, which isn't loaded yet.
    const isBefore = ({ time }: ImMessage) => Boolean(cursor && first && time < first.time)
    const next = arrived.splice(0).filter(message => !isBefore(message))
    messages.value = withNew(messages.value, next, readsOlder() ? Infinity : kind.most)
    // Removed messages can be loaded again as older ones.
    if (first && messages.value[0] !== first) cursor = messages.value[0]!.ID
  }
  /** Lively groups are drawn ten times a second at most. */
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
    draw() // at once, as it is no longer among the unsent ones
  })
  messaging.on('messageRevoked', ({ ID }) => recalled.add(ID))

  const older = once(async () => {
    if (!newest.data.value) return void (await newest.load())
    const asked = cursor
    if (!asked) return toast('没有更多消息了')
    try {
      const part = { count: kind.pageSize, nextReqMessageID: asked }
      const { messageList, nextReqMessageID } = await messaging.getMessageList(conversationID, part)
      // The newest page was loaded anew meanwhile: these older messages may not reach up to it.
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
    drop(ID: string): void {
      deleted.add(ID)
      messages.value = messages.value.filter(message => message.ID !== ID)
    },
  }
}
