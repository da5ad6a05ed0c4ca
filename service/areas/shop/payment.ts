import { yuan } from '@/utils/money'
import { post, Refuse, type Call } from '../../core'
import type { Order } from './order'
import { orders, settle } from './orders'

/** The order as the payment channel is handed it: the `prepay` of replies. */
export const prepay = ({ order_no }: Order) => order_no

function dueOrder(call: Call): Order {
  const asked = call.required('orderInfo')
  const due = orders(call.world).find(({ order_no, status }) => order_no === asked && status === 0)
  if (!due) throw new Refuse('订单不存在或已支付')
  return due
}

post('payment', 'order', call => {
  const { lines, due } = dueOrder(call)
  const more = lines.length > 1 ? `等${lines.length}件` : ''
  return { title: lines[0]!.title + more, price: yuan(due) }
})

/** The channel tells how a payment ended. After one that failed the order can still be paid. */
post('payment', 'outcome', call => {
  const due = dueOrder(call)
  if (call.required('outcome') === 'paid') settle(call.world, due)
})
