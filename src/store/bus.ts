import { Emitter } from '@/phone/events'
import type { ImMessage } from '@/phone/outside/messaging'

interface BusEvents {
  /** Messages from any chat, as they were delivered, the oldest first. */
  received: ImMessage[]
  /** A message of the user's own has arrived at the service. */
  msgSend: ImMessage
}

export const bus = new Emitter<BusEvents>()
