import { openChat, type OfflinePushEntity } from '@/areas/chat'
import { dropQuestions } from '@/phone/overlays'
import { session } from '@/store/session'
import { openSignIn } from '@/store/signIn'

declare global {
  interface WindowEventMap {
    /** The person tapped a notification that arrived while the app was closed. */
    pushtap: CustomEvent<{ notification: string }>
  }
}

/** Opens the chat that a notification came from, once the app is up. */
export function openPushedChat({ detail }: WindowEventMap['pushtap']): void {
  const entity = readEntity(detail.notification)
  if (!entity) return
  const { type, id, name } = entity
  setTimeout(() => {
    dropQuestions()
    if (!session.token) openSignIn()
    else if (type === 'single') openChat(type, id)
    else openChat('group', id, name)
  }, 2000)
}

function readEntity(notification: string): OfflinePushEntity | undefined {
  try {
    return (JSON.parse(notification) as { entity?: OfflinePushEntity } | null)?.entity
  } catch {
    return undefined
  }
}
