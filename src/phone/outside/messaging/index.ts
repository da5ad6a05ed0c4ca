import { isPlayed } from '../isPlayed'
import type { MessagingClient } from './client'
import { MessagingFailure, refused } from './failures'
import { messagingStandIn } from './standIn'

export * from './client'
export * from './failures'
export * from './messages'
export * from './records'

/** Nothing is played in a build for phones. The real part belongs here; until then nobody can sign in to it. */
const onPhones: MessagingClient = {
  ...messagingStandIn,
  login: () => Promise.reject(new MessagingFailure(refused, '消息服务尚未接入')),
}

/** The app's one messaging client. `connection.ts` and `sending.ts` belong to the stand-in. */
export const messaging: MessagingClient = isPlayed ? messagingStandIn : onPhones
