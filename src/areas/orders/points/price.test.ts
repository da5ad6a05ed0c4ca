import { expect, test } from 'vitest'
import { pointsPrice } from '@/utils/money'
import { pointsAmounts } from './price'

test.each([
  [{ score: 10, price: '5.00' }, undefined, '10积分+5.00元'],
  [{ score: 10, price: '0.00' }, undefined, '10积分'],
  [{ score: 0, price: '0.00' }, undefined, '0.00元'],
  [{ score: 25, price: '0.00' }, { score: 20, price: '59.00' }, '25积分+0.00元'],
])('%o costs %s', (price, by, text) => {
  expect(pointsPrice(price, by)).toBe(text)
})

const order = {
  final_score: 20,
  final_price: '59.00',
  save_money: '5.00',
  deduction_price: '2.50',
  deduction_score: 25,
}

test.each([
  [order, false, { due: 5900, saved: 500, total: '20积分+59.00元' }],
  [order, true, { due: 5650, saved: 750, total: '45积分+56.50元' }],
  [{ ...order, deduction_price: '60.00' }, true, { due: 0, saved: 6500, total: '45积分' }],
  // Without points in the price, only the money is told.
  [{ ...order, final_score: 0 }, true, { due: 5650, saved: 750, total: '56.50元' }],
])('an order of %o, with points: %s', (info, usesPoints, amounts) => {
  expect(pointsAmounts(info, usesPoints)).toEqual(amounts)
})
