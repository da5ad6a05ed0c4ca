import { fixedDivide, fixedNo } from '@/utils/money'
import type { Coupon } from './types'

const discount = ({ discount_num = 100 }: Coupon) => `${discount_num / 10}折`

/** The coupon's discount in a few characters. */
export function couponText(coupon: Coupon): string {
  const { type, direct_money, full_money, reduce_money } = coupon
  if (type === 1) return `立减${direct_money}元`
  if (type === 2) return `满${full_money}减${reduce_money}`
  return type === 3 ? `${discount(coupon)}券` : ''
}

const yuan = (amount: Coupon['direct_money']) => `¥${Math.trunc(Number(amount))}`

/** The same for its card: the discount in large letters, and the least sum that it needs. */
export function couponWorth(coupon: Coupon): { worth: string; from?: string } {
  const { type, direct_money, full_money, reduce_money } = coupon
  if (type === 1) return { worth: yuan(direct_money), from: '无门槛' }
  if (type === 2) return { worth: yuan(reduce_money), from: `满${Math.trunc(Number(full_money))}可用` }
  return { worth: type === 3 ? discount(coupon) : '' }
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

const olderDiscount = ({ discount_num = 100 }: Coupon) => fixedDivide(discount_num, 10, 1)

export function olderCouponText(coupon: Coupon): string {
  const { type, money, full_money } = coupon
  if (type === 1) return `立减${money}`
  if (type === 2) return `满${full_money}减${money}`
  return type === 3 ? `${olderDiscount(coupon)}折` : ''
}

export function olderCouponWorth(coupon: Coupon): { worth: string; from?: string } {
  const { type, money, full_money } = coupon
  if (type === 3) return { worth: olderDiscount(coupon), from: '折' }
  const worth = `￥${fixedNo(money)}`
  if (type === 2) return { worth, from: full_money ? `满${full_money}可使用` : undefined }
  return { worth, from: '无门槛' }
}

export function olderCouponUse({ object_id, main_type }: Coupon): string {
  if (Number(object_id) > 0) return '限指定商品'
  return main_type === 1 ? '全品类商品' : '限品类商品'
}
