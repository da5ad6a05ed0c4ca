import {
  messaging,
  noSuchMessage,
  refused,
  type ImMessage,
  type MessagingFailure,
} from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { inTurn } from '@/utils/inTurn'
import type { unsentList } from './unsentList'

/** How long after sending the service takes a message back. */
const recallableSeconds = 120
const askAgainMs = 5000
/** By then the others keep what they have: the person only has to be told. */
const tellLaterMs = 60_000

const isNew = ({ time }: ImMessage) => Date.now() / 1000 - time < recallableSeconds

/** "gone": nobody has the message, or will get it. "tooLate": the others keep it. "unknown": ask again. */
async function takeBack(message: ImMessage): Promise<'gone' | 'tooLate' | 'unknown'> {
  try {
    await messaging.revokeMessage(message)
    return 'gone'
  } catch (reason) {
    const { code } = reason as MessagingFailure
    // A busy service refuses everything, and one that doesn't know the message may still be receiving it.
    if (!code || (isNew(message) && [refused, noSuchMessage].includes(code))) return 'unknown'
    return code === noSuchMessage ? 'gone' : 'tooLate'
  }
}

/**
 * Gives a function that has the service take back every message of the list that was called off, and asks again until
 * the service has answered. It passes over those for which `waits` is true.
 */
export function callingOff(
  unsent: ReturnType<typeof unsentList>,
  waits: (ID: string) => boolean,
): () => void {
  let timer = 0
  async function settle(message: ImMessage): Promise<void> {
    const { ID } = message
    if (!unsent.find(ID) || waits(ID)) return
    const outcome = await takeBack(message)
    if (outcome === 'tooLate') toast('该消息已送达，不可撤回', 2000)
    if (outcome !== 'unknown') return unsent.remove(message)
    clearTimeout(timer)
    const isUrgent = unsent.all.value.some(one => one.state === 'calledOff' && isNew(one.message))
    timer = window.setTimeout(settleAll, isUrgent ? askAgainMs : tellLaterMs)
  }
  function settleAll(): void {
    for (const { message, state } of unsent.all.value)
      if (state === 'calledOff') void inTurn(`take back ${message.ID}`, () => settle(message))
  }
  return settleAll
}
