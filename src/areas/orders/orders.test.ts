import { expect, test, vi } from 'vitest'
import { onChanged } from '@/store/changes'
import { factsOf, moneyOf } from './detail/facts'
import { handedOver } from './detail/handedOver'
import { noteRefunds } from './refunds/granted'
import type { OrderReply } from './types'

test('facts that an order lacks are left out', () => {
  const info = { order_no: '7', amount: '9.00', freight_money: '0.00', pay_amount: '8.00' }
  const off = { promotion_money: '0.00', deduction_money: '1.00', coupon_money: '0.00', deduction_score: 10 }
  const reply = { info: { ...info, ...off }, lists: [], refund: [] } as unknown as OrderReply
  expect(factsOf(reply)).toEqual([['订单编号：', '7']])
  const labels = (showsDiscounts: boolean) => moneyOf(reply, showsDiscounts).map(([label]) => label)
  expect(labels(true)).toEqual(['商品总额：', '运费：', '积分抵扣金额：', '支付积分：', '实付款：'])
  expect(labels(false)).toEqual(['商品总额：', '运费：', '实付款：'])
})

test.each([undefined, '{"order_no', 'null', '[]'])('an order handed over as %s is an empty one', data => {
  expect(handedOver(data).items ?? []).toEqual([])
})

test('other pages hear of a refund once, when it has been granted', () => {
  const heard = vi.fn()
  onChanged(['courses'], heard)
  const told = (...states: number[]) =>
    states.map(refund_status => {
      noteRefunds([{ order_no: '7', refund_status }])
      return heard.mock.calls.length
    })
  expect(told(2, 1, 0, 2, 1, 1, 3)).toEqual([0, 0, 0, 0, 0, 0, 0])
  expect(told(1, 2, 2)).toEqual([0, 1, 1])
})
