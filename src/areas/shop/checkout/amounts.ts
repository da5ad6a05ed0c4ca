import { hundredths } from '@/utils/money'
import { savingOf } from '../coupons/saving'
import type { Coupon } from '../coupons/types'
import type { CheckoutInfo } from '../types'

/** What an order saves and what is due, in hundredths. */
export interface Amounts {
  saved: number
  due: number
}

/** For prices from which the service has already taken the coupons. */
export function afterPoints(info: CheckoutInfo | undefined, usesPoints: boolean): Amounts {
  const points = usesPoints ? hundredths(info?.deduction_price) : 0
  const due = Math.max(0, hundredths(info?.final_price) - points)
  return { saved: hundredths(info?.save_money) + points, due }
}

/** For a coupon that the person has chosen. It doesn't reduce the freight. */
export function afterCoupon(info: CheckoutInfo | undefined, coupon?: Coupon): Amounts {
  const total = hundredths(info?.total_price)
  const saved = coupon ? savingOf(coupon, total) : 0
  return { saved, due: total - saved + hundredths(info?.freight_price) }
}
