import type { Prepared } from '../types'
import type { Way } from './purchaseRow'

/**
 * Whether an order that the service has taken is paid without a payment channel: coins have paid it, or nothing was `due`.
 *
 * A reply's `type` alone never says so. Not every endpoint keeps to it, and an order that waits for its money isn't paid. But
 * what costs nothing isn't settled yet while `type` is 1.
 */
export const isSettled = (way: Way, due: number | undefined, { type }: Prepared): boolean =>
  way === 'coins' || (due === 0 && type !== 1)
