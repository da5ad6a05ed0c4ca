import { payment, type PaymentRequest } from '@/phone/outside/payment'
import type { usePage } from '@/phone/pages'
import { showWork } from '@/ui/atWork'

/** What a payment channel has said. "unanswered": it doesn't know whether the order is paid. */
export type Ending =
  | { is: 'paid' | 'unanswered' }
  /** `problem`: why the channel can't be opened, or takes no money for this order, in the phone's words. */
  | { is: 'failed'; problem?: string }

/** The person has left the page before the channel answered. */
export interface LeftAlone {
  is: 'left'
  ending: Promise<Ending>
}

/** Has a payment channel take the money. */
export async function handOver(
  asked: PaymentRequest,
  page: ReturnType<typeof usePage>,
): Promise<Ending | LeftAlone> {
  const ending = payment.pay(asked).then(
    (isPaid): Ending => ({ is: isPaid ? 'paid' : isPaid === undefined ? 'unanswered' : 'failed' }),
    ({ message }: Error): Ending => ({ is: 'failed', problem: message }),
  )
  const left = new Promise<LeftAlone>(done => page.onUnload(() => done({ is: 'left', ending })))
  const first = Promise.race([ending, left])
  // Whoever is back from the channel before it has answered sees that the page still waits for it.
  const stopWatching = page.onReturn(() => void showWork(first, '正在确认支付结果...', page))
  return first.finally(stopWatching)
}
