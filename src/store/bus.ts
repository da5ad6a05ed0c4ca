import { Emitter } from '@/phone/events'
import type { ImMessage } from '@/phone/outside/messaging'

/** News of the chats. Received messages come as they were delivered, the oldest first. */
interface BusEvents {
  /** For the list of conversations; not in performance mode. */
  newMsg: ImMessage[]
  /** For a chat with one other user. */
  newMsg2: ImMessage[]
  /** For a group's chat. */
  newMsg3: ImMessage[]
  /** For the study centre; not in performance mode. */
  newMsgStudy: ImMessage[]
  /** A message of the user's own has arrived at the service. */
  msgSend: ImMessage
}

export const bus = new Emitter<BusEvents>()
