import type { Prepared } from '@/areas/shop/types'
import { yuan } from '@/utils/money'
import { post, Refuse, type Call, type World } from '../../core'
import { userOf } from '../account/accounts'
import { payWithCoins } from './coins'
import type { Order } from './order'
import { orders, place, requiredOrder, settle } from './orders'
import { pointsOf } from './points'
import { bill, type Goods, type Means } from './pricing'
import { has } from './sold'

/** The order as the payment channel is handed it: the `prepay` of replies. */
export const prepay = ({ order_no }: Order) => order_no

interface Terms extends Partial<Order> {
  means?: Means
}

/** Orders something for the caller. Coins are taken at once, other money is awaited. */
export function order(call: Call, goods: Goods, { means, ...given }: Terms = {}): Required<Prepared> {
  const owner = userOf(call).id
  if (goods.lines.some(line => has(call, line))) throw new Refuse('您已拥有该商品，无需重复购买')
  requirePoints(call.world, owner, goods.score)
  const { priced } = bill(call, goods, means)
  if (given.withCoins) payWithCoins(call, priced.due)
  return collect(call.world, place(call.world, { ...priced, ...given, owner }))
}

/** What costs no money is paid at once. */
function collect(world: World, order: Order): Required<Prepared> {
  const isPaid = order.withCoins || !order.due
  if (isPaid) settle(world, order)
  return { order_id: order.id, prepay: prepay(order), type: isPaid ? 2 : 1 }
}

function requirePoints(world: World, owner: number, score = 0): void {
  if (pointsOf(world, { id: owner }) < score) throw new Refuse('您积分不足！')
}

/** An order that can be paid now. Its points may have gone into another one meanwhile. */
function payable(world: World, order?: Order): Order {
  if (order?.status !== 0) throw new Refuse('订单已支付或已取消')
  requirePoints(world, order.owner, order.points?.score)
  return order
}

const payOrder = (call: Call) => collect(call.world, payable(call.world, requiredOrder(call)))
for (const base of ['index', 'third'] as const) post(base, 'product/order_pay', payOrder)
post('index', 'integral/order_pay', payOrder)

function askedOrder(call: Call): Order | undefined {
  const asked = call.required('orderInfo')
  return orders(call.world).find(({ order_no }) => order_no === asked)
}

post('payment', 'order', call => {
  const asked = askedOrder(call)
  if (asked && [1, 2, 3].includes(asked.status)) return { isPaid: true }
  const { lines, due } = payable(call.world, asked)
  const more = lines.length > 1 ? `等${lines.length}件` : ''
  return { title: lines[0]!.title + more, price: yuan(due) }
})

/** The channel tells how a payment ended. After one that failed the order can still be paid. */
post('payment', 'outcome', call => {
  const due = payable(call.world, askedOrder(call))
  if (call.required('outcome') === 'paid') settle(call.world, due)
})
