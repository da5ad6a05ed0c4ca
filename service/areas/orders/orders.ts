import type { ShippingAddress } from '@/areas/shop/types'
import { timeFormat } from '@/utils/dates'
import { perWorld, Refuse, type Call, type World } from '../../core'
import { accounts, userOf } from '../account/accounts'
import { spendCoupon } from '../shop/coupons'
import { addPoints } from '../shop/points'
import { give, type SoldKind } from '../shop/sold'

/** Amounts are hundredths here; replies write them with `yuan`. */
export interface OrderLine {
  kind: SoldKind
  id: number
  title: string
  cover_img: string
  spec_id?: number
  spec_name?: string
  price: number
  num: number
}

/** What an order comes to. */
export interface Priced {
  lines: OrderLine[]
  total: number
  freight: number
  /** What a coupon takes off, and what points pay. */
  coupon?: { id: number; saved: number }
  points?: { score: number; saved: number }
  due: number
}

export interface Order extends Priced {
  id: number
  order_no: string
  /** The id of whoever ordered; 0 where nobody had to sign in. */
  owner: number
  /** Of its first line. */
  kind: SoldKind
  /** 0 unpaid, 1 to be sent, 2 sent, 3 done, 4 cancelled, 5 given back: then `refund_status` says how far that is. */
  status: 0 | 1 | 2 | 3 | 4 | 5
  refund_status: number
  address?: ShippingAddress
  remark: string
  /** In milliseconds. */
  created: number
}

/** The one record of what was ordered: lists, details, payments, refunds and badges read it. */
export const orders = perWorld<Order[]>(() => [])

type Given = Priced & Partial<Order>

export function place(world: World, given: Given): Order {
  const id = (orders(world)[0]?.id ?? 8000) + 1
  const order: Order = {
    owner: 0,
    kind: given.lines[0]!.kind,
    status: 0,
    refund_status: 0,
    remark: '',
    created: Date.now(),
    ...given,
    id,
    order_no: `${timeFormat(Date.now() / 1000, 'yyyyMMdd')}${id}`,
  }
  orders(world).unshift(order)
  return order
}

/** An order of the caller's, the newest first. */
export const ordersOf = (call: Call) => orders(call.world).filter(({ owner }) => owner === userOf(call).id)

export function requiredOrder(call: Call, field = 'order_id'): Order {
  const found = ordersOf(call).find(({ id }) => id === Number(call.required(field)))
  if (!found) throw new Refuse('订单不存在')
  return found
}

/** The order is paid: coupon and points go now, and what was bought is theirs. */
export function settle(world: World, order: Order): void {
  const account = accounts(world).find(({ id }) => id === order.owner)
  if (account && order.coupon) spendCoupon(world, account, order.coupon.id)
  if (account && order.points) addPoints(world, account, -order.points.score)
  for (const { kind, id } of order.lines) give({ world, account }, [kind, id])
  order.status = order.kind === 'product' ? 1 : 3
}
