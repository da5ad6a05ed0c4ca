import type { PaymentRequest } from '@/phone/outside/payment'
import type { Reply } from '@/request'
import type { Look } from '@/store/sendOnce'
import type { Prepared } from '../types'
import type { Price } from './usePrice'

/** A way to pay: one of the phone's payment channels, or coins. */
export type Way = PaymentRequest['provider'] | 'coins'

/** What differs between the pages that sell. `What` is the chosen article on pages that sell several. */
export interface PurchaseRow<What> {
  /** The shown price. Nothing can be ordered while it is loading. */
  price?: Price
  /** How the result is shown: by the page's `PaymentResult`, by a toast, or by other means of the page. */
  told?: 'result' | 'toast' | 'elsewhere'
  /** Makes the order; left out if there is one already. */
  order?(way: Way, what: What): Promise<Reply<Prepared>>
  /** What is shown of the order besides `What`: its price, its address. Once that has changed, another order is made. */
  shows?(): unknown
  /** Prepares the payment; left out if `order` does that, too. */
  prepare?(order_id: number | undefined, way: Way, what: What): Promise<Reply<Prepared>>
  /** What there is to pay, as the page shows it, in hundredths; left out for what always costs money. See `isSettled`. */
  due?(what: What): number
  /** The request to the payment channel; by default `prepay` is the order's data. */
  request?(reply: Prepared, way: PaymentRequest['provider']): PaymentRequest
  /**
   * Looks up whether it is bought. Pages that sell the same thing must use the same name for it. Without it nothing is known
   * of the last order, and the payment channel's answer counts.
   */
  proof?(what: What): [name: string, look: Look]
  /** Called when the service has refused the order: the page may be out of date. */
  refused?(): void
  /** Called after the payment, before other pages are told. The order's id is known if this purchase has made it. */
  paid?(what: What, order_id?: number): void
}
