import { expect, test } from 'vitest'
import type { CheckoutInfo } from '../types'
import { afterCoupon, afterPoints } from './amounts'

test('what is saved and what is due', () => {
  const info = { save_money: '10.00', final_price: '95.00', deduction_price: '5.00' } as CheckoutInfo
  expect(afterPoints(info, true)).toEqual({ saved: 1500, due: 9000 })
  expect(afterPoints(info, false)).toEqual({ saved: 1000, due: 9500 })
  expect(afterPoints({ ...info, final_price: '4.50' }, true)).toMatchObject({ due: 0 })

  const book = { total_price: '20.00', freight_price: '6.00' } as CheckoutInfo
  expect(afterCoupon(book)).toEqual({ saved: 0, due: 2600 })
  expect(afterCoupon(book, { id: 1, name: '', type: 1, direct_money: 50 })).toEqual({ saved: 1999, due: 601 })
  expect(afterCoupon({ total_price: '0.00' } as CheckoutInfo)).toEqual({ saved: 0, due: 0 })
})
