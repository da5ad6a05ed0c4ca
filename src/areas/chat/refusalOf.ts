import type { MessagingFailure } from '@/phone/outside/messaging'
import { refusalSaying, type Refusal } from '@/request'

/** What the messaging refuses, as the service's other refusals come: pages show the reason. Nothing for a lost reply. */
export const refusalOf = ({ code, message }: MessagingFailure): Refusal | undefined =>
  code ? refusalSaying(message) : undefined
