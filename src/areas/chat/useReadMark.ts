import { messaging } from '@/phone/outside/messaging'
import { usePage } from '@/phone/pages'
import { paced } from '@/utils/paced'

/**
 * Tells the service that the messages of a conversation are read. Call what it gives whenever there may be new ones: it counts
 * only while the page is seen. Otherwise the messages are marked when it is shown again.
 */
export function useReadMark(conversationID: string): () => void {
  const page = usePage()
  /** The person has seen messages that the service still counts as unread. */
  let isToTell = false
  function tell(): void {
    if (isToTell) messaging.setMessageRead(conversationID).catch(() => (isToTell = true))
    isToTell = false
  }
  const tellSoon = paced(1000, tell)
  page.onHide(tell)

  return () => {
    if (!page.seen) return
    isToTell = true
    tellSoon()
  }
}
