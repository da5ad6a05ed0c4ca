import { changed } from '@/store/changes'

/** Orders whose refund was under way when they were last seen. */
const underWay = new Set<string>()

/**
 * Takes note of how the refunds of courses and classes stand. The service doesn't tell the app when one is granted: the
 * pages that show what somebody has hear of it as soon as an order tells.
 */
export function noteRefunds(orders: readonly { order_no: string; refund_status: number }[]): void {
  let isGone = false
  for (const { order_no, refund_status } of orders) {
    const wasUnderWay = underWay.delete(order_no)
    if (refund_status === 1) underWay.add(order_no)
    else if (refund_status === 2 && wasUnderWay) isGone = true
  }
  if (isGone) changed('courses')
}
