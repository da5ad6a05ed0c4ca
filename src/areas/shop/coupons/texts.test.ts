import { expect, test } from 'vitest'
import { couponText, couponWorth, olderCouponText, olderCouponWorth } from './texts'
import type { Coupon } from './types'

test.each<[Partial<Coupon>, text: string, worth: string, from?: string]>([
  [{ type: 1, direct_money: '50.00' }, '立减50.00元', '¥50', '无门槛'],
  [{ type: 2, full_money: '99.50', reduce_money: 30 }, '满99.50减30', '¥30', '满99.5可用'],
  [{ type: 3, discount_num: 85 }, '8.5折券', '8.5折'],
  [{ type: 1 }, '立减--元', '¥--', '无门槛'],
  [{ type: 2, full_money: '', reduce_money: undefined }, '满--减--', '¥--', '满--可用'],
  [{ type: 3 }, '--折券', '--折'],
  [{ type: 9 as 1 }, '', ''], // a newer service may send it,
])('the coupon %o', (fields, text, worth, from) => {
  const coupon = fields as Coupon
  expect([couponText(coupon), couponWorth(coupon)]).toEqual([text, { worth, from }])
})

test.each<[Partial<Coupon>, text: string, worth: string, from?: string]>([
  [{ type: 1, money: 5.5 }, '立减5.5', '￥5.5', '无门槛'],
  [{ type: 2, full_money: 60, money: '10' }, '满60减10', '￥10', '满60可使用'],
  [{ type: 3, discount_num: 80 }, '8.0折', '8.0', '折'],
  [{ type: 1 }, '立减--', '￥--', '无门槛'],
])('the same in older words, %o', (fields, text, worth, from) => {
  const coupon = fields as Coupon
  expect([olderCouponText(coupon), olderCouponWorth(coupon)]).toEqual([text, { worth, from }])
})
