import { Emitter } from '@/phone/events'
import type { ImMessage } from '@/phone/outside/messaging'

interface BusEvents {
  /** Messages from any chat, as they were delivered, the oldest first. */
  received: ImMessage[]
  /** The service has taken a message of the user's own. */
  msgSend: ImMessage
}

export const bus = new Emitter<BusEvents>()
