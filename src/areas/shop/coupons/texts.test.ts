import { expect, test } from 'vitest'
import { couponText, couponWorth } from './texts'
import type { Coupon } from './types'

test.each<[Partial<Coupon>, text: string, worth: string, from?: string]>([
  [{ type: 1, direct_money: '50.00' }, '立减50.00元', '¥50', '无门槛'],
  [{ type: 2, full_money: 300, reduce_money: 30 }, '满300减30', '¥30', '满300可用'],
  [{ type: 3, discount_num: 85 }, '8.5折券', '8.5折'],
  [{ type: 9 }, '', ''],
])('the coupon %o', (fields, text, worth, from) => {
  const coupon = fields as Coupon
  expect([couponText(coupon), couponWorth(coupon)]).toEqual([text, { worth, from }])
})
