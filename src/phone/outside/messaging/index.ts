import type { MessagingClient } from './client'
import { messagingStandIn } from './standIn'

export * from './client'
export * from './failures'
export * from './messages'
export * from './records'

/** The app's one messaging client. `connection.ts` and `sending.ts` belong to the stand-in. */
export const messaging: MessagingClient = messagingStandIn
