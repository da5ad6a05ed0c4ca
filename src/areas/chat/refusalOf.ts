import type { MessagingFailure } from '@/phone/outside/messaging'
import type { Refusal } from '@/request'

/** What the messaging refuses, as the service's other refusals come: pages show the reason. Nothing for a lost reply. */
export const refusalOf = ({ code, message }: MessagingFailure): Refusal | undefined =>
  code ? { code: 0, msg: message, data: null, requestFail: true } : undefined
