import { dropQuestions } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'

/** Who the tapped notification is about, as the sender of the message attached it. */
interface OfflinePushEntity {
  name: string
  id: number | string
  type: 'single' | 'group'
}

declare global {
  interface WindowEventMap {
    /** The person tapped a notification that arrived while the app was closed. */
    pushtap: CustomEvent<{ notification: string }>
  }
}

/** Opens the chat that a notification came from, once the app is up. */
export function openPushedChat({ detail }: WindowEventMap['pushtap']): void {
  const entity = readEntity(detail.notification)
  if (entity) setTimeout(() => openChat(entity), 2000)
}

function readEntity(notification: string): OfflinePushEntity | undefined {
  try {
    return (JSON.parse(notification) as { entity?: OfflinePushEntity } | null)?.entity
  } catch {
    return undefined
  }
}

function openChat({ name, id, type }: OfflinePushEntity): void {
  dropQuestions()
  if (type === 'single') navigateTo('pages1/SingleChat/SingleChat', { id: `C2C${id}`, toid: id })
  else navigateTo('pages1/groupChat/groupChat', { id: `GROUP${id}`, toid: id, name })
}
