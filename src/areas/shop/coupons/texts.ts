import { stated } from '@/utils/figures'
import { fixedDivide, type Amount } from '@/utils/money'
import type { Coupon, CouponType } from './types'

/** What is shown of an amount; undefined if the service has left it out. */
const reckoned = <Result>(amount: Amount, reckon: (amount: number) => Result) =>
  (amount ?? '') === '' ? undefined : reckon(Number(amount))

const discount = ({ discount_num }: Coupon) => stated`${reckoned(discount_num, percent => percent / 10)}折`

/** The coupon's discount in a few characters. */
export function couponText(coupon: Coupon): string {
  const { type, direct_money, full_money, reduce_money } = coupon
  const texts: Record<CouponType, string> = {
    1: stated`立减${direct_money}元`,
    2: stated`满${full_money}减${reduce_money}`,
    3: `${discount(coupon)}券`,
  }
  return texts[type] ?? ''
}

/** The discount in large letters, and the least sum that it needs. */
interface Worth {
  worth: string
  from?: string
}

/** "5.5" for "5.50": a rounded amount would promise more than the coupon saves, or less than it needs. */
const short = (amount: Amount) => reckoned(amount, String)

/** The same for its card. */
export function couponWorth(coupon: Coupon): Worth {
  const { type, direct_money, full_money, reduce_money } = coupon
  const worths: Record<CouponType, Worth> = {
    1: { worth: stated`¥${short(direct_money)}`, from: '无门槛' },
    2: { worth: stated`¥${short(reduce_money)}`, from: stated`满${short(full_money)}可用` },
    3: { worth: discount(coupon) },
  }
  return worths[type] ?? { worth: '' }
}

const scenes = [
  '全场商品可使用',
  '仅限虚拟课程使用',
  '仅限实物商品使用',
  '仅限班级套餐使用',
  '仅限普通商品使用',
  '会员卡',
]

const checkoutScenes = ['通用场景', '虚拟课程', '课程商品', '班级套餐', '普通商品', '会员卡']

export const couponUse = ({ explain, scene_type }: Coupon, atCheckout = false) =>
  explain || (atCheckout ? checkoutScenes : scenes)[scene_type ?? -1]

export const endsToday = ({ finish_time }: Coupon) => finish_time?.includes('今日到期') ?? false

// Texts of the older pages and the points shop.

const olderDiscount = ({ discount_num }: Coupon) =>
  stated`${reckoned(discount_num, percent => fixedDivide(percent, 10, 1))}`

export function olderCouponText(coupon: Coupon): string {
  const { type, money, full_money } = coupon
  const texts: Record<CouponType, string> = {
    1: stated`立减${money}`,
    2: stated`满${full_money}减${money}`,
    3: `${olderDiscount(coupon)}折`,
  }
  return texts[type] ?? ''
}

export function olderCouponWorth(coupon: Coupon): Worth {
  const { type, money, full_money } = coupon
  const worth = stated`￥${short(money)}`
  const worths: Record<CouponType, Worth> = {
    1: { worth, from: '无门槛' },
    2: { worth, from: full_money ? `满${full_money}可使用` : undefined },
    3: { worth: olderDiscount(coupon), from: '折' },
  }
  return worths[type] ?? worths[1]
}

export function olderCouponUse({ object_id, main_type }: Coupon): string {
  if (Number(object_id) > 0) return '限指定商品'
  return main_type === 1 ? '全品类商品' : '限品类商品'
}
