import { changed } from '@/store/changes'

/** The numbers of orders whose refund was not decided yet when they were last loaded. */
const underWay = new Set<string>()

/**
 * Notices when a refund has been granted, which takes the course or class away: pages that show courses then load
 * anew. The service doesn't tell the app, so each list of orders is compared with the one before.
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
