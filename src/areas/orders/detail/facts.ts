import { stateOf } from '@/areas/shop'
import { recordIn } from '@/request'
import { inYuan } from '@/utils/money'
import type { OrderReply } from '../types'

type Fact = [label: string, value: string | number | undefined]

/** Leaves out the lines without a value. */
const told = (facts: Fact[]) => facts.filter(([, value]) => value)

export function factsOf(reply: OrderReply): Fact[] {
  const { order_no, create_time, delivery_time, evaluation_time } = reply.info
  const { refund_reason, refuse_reason, refund_no, refund_name } = recordIn(reply.refund) ?? {}
  return told([
    ['订单编号：', order_no],
    ['下单时间：', create_time],
    ['发货时间：', delivery_time],
    ['退货/退款原因：', refund_reason],
    ['退货/退款被拒原因：', refuse_reason],
    ['退货/退款运单号：', refund_no],
    ['退货/退款物流公司：', refund_name],
    ['评价时间：', evaluation_time],
  ])
}

const saved = (amount: string) => (Number(amount) > 0 ? `-￥${amount}` : undefined)

export function moneyOf({ info }: OrderReply, showsDiscounts = false): Fact[] {
  const { promotion_money, deduction_money, coupon_money, deduction_score } = info
  const off: Fact[] = [
    ['促销立减：', saved(promotion_money)],
    ['积分抵扣金额：', saved(deduction_money)],
    ['商品优惠：', saved(coupon_money)],
    ['支付积分：', deduction_score > 0 ? deduction_score : undefined],
  ]
  return told([
    ['商品总额：', inYuan(info.amount)],
    ['运费：', inYuan(info.freight_money)],
    ...(showsDiscounts ? off : []),
    [stateOf(info)?.isUnpaid ? '订单金额：' : '实付款：', inYuan(info.pay_amount)],
  ])
}
