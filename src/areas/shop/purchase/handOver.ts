import { payment, type PaymentRequest } from '@/phone/outside/payment'
import type { usePage } from '@/phone/pages'
import { showWork } from '@/ui/atWork'

/** What a payment channel has said: whether the order is paid, or why it can't be opened, or neither. */
export interface Ending {
  isPaid?: boolean
  /** In the phone's words. */
  problem?: string
}

/**
 * Has a payment channel take the money. `undefined` if the person has left the page before it answered; should it then say
 * that they have paid, `paidLate` is called.
 */
export async function handOver(
  asked: PaymentRequest,
  page: ReturnType<typeof usePage>,
  paidLate: () => void,
): Promise<Ending | undefined> {
  const paying = payment.pay(asked).then(
    (isPaid): Ending => ({ isPaid }),
    ({ message }: Error): Ending => ({ problem: message }),
  )
  const left = new Promise<undefined>(done => page.onUnload(() => done(undefined)))
  const ending = Promise.race([paying, left])
  // Whoever is back from the channel before it has answered sees that the page still waits for it.
  const stopWatching = page.onReturn(() => void showWork(ending, '正在确认支付结果...', page))
  const said = await ending
  stopWatching()
  if (!said) void paying.then(({ isPaid }) => isPaid && paidLate())
  return said
}
