import { hundredths } from '@/utils/money'
import { savingOf } from '../coupons/saving'
import type { Coupon } from '../coupons/types'
import type { CheckoutInfo } from '../types'

/** What an order saves and what is left to pay, in hundredths. */
export interface Amounts {
  saved: number
  due: number
}

/** The service has taken its coupons off, and points may pay a part of the rest. */
export function afterPoints(info: CheckoutInfo | undefined, usesPoints: boolean): Amounts {
  const points = usesPoints ? hundredths(info?.deduction_price) : 0
  return { saved: hundredths(info?.save_money) + points, due: hundredths(info?.final_price) - points }
}

/** A coupon takes nothing off the way to the buyer. */
export function afterCoupon(info: CheckoutInfo | undefined, coupon?: Coupon): Amounts {
  const total = hundredths(info?.total_price)
  const saved = coupon ? savingOf(coupon, total) : 0
  return { saved, due: total - saved + hundredths(info?.freight_price) }
}
