import { openChat, type OfflinePushEntity } from '@/areas/chat'
import { dropQuestions } from '@/phone/overlays'
import { session } from '@/store/session'
import { openSignIn } from '@/store/signIn'
import { parsed } from '@/utils/parsed'

declare global {
  interface WindowEventMap {
    /** The person tapped a notification that arrived while the app was closed. */
    pushtap: CustomEvent<{ notification: string }>
  }
}

/** Opens the chat that a notification came from, once the app is up. */
export function openPushedChat({ detail }: WindowEventMap['pushtap']): void {
  const entity = parsed<{ entity?: OfflinePushEntity }>(detail.notification)?.entity
  if (!entity) return
  const { type, id, name } = entity
  setTimeout(() => {
    dropQuestions()
    if (!session.token) openSignIn()
    else if (type === 'single') openChat(type, id)
    else openChat('group', id, name)
  }, 2000)
}
