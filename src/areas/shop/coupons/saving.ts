import { hundredths } from '@/utils/money'
import type { Coupon, CouponType } from './types'

/** What a coupon takes off an amount, in hundredths. At least 0.01 is left to pay. */
export function savingOf(coupon: Coupon, total: number): number {
  const { type, direct_money, reduce_money, discount_num } = coupon
  const worth: Record<CouponType, number> = {
    1: hundredths(direct_money),
    2: hundredths(reduce_money),
    3: Math.round(total * (1 - (discount_num ?? 100) / 100)),
  }
  return Math.max(0, Math.min(worth[type] ?? 0, total - 1))
}
