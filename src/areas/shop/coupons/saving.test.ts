import { expect, test } from 'vitest'
import { savingOf } from './saving'
import type { Coupon } from './types'

test.each<[Partial<Coupon>, total: number, saved: number]>([
  [{ type: 1, direct_money: '20.50' }, 9900, 2050],
  [{ type: 2, full_money: 200, reduce_money: 30 }, 20000, 3000],
  [{ type: 3, discount_num: 85 }, 10000, 1500],
  [{ type: 1, direct_money: 120 }, 10000, 9999],
  [{ type: 1, direct_money: 120 }, 0, 0],
])('the coupon %o takes of %i hundredths %i', (coupon, total, saved) => {
  expect(savingOf(coupon as Coupon, total)).toBe(saved)
})
