import type { MessagingClient } from './client'
import { messagingStandIn } from './standIn'

export * from './client'

/** The app's one messaging client. */
export const messaging: MessagingClient = messagingStandIn
