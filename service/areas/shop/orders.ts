import { perWorld, Refuse, type Call, type World } from '../../core'
import { accounts, userOf } from '../account/accounts'
import { spendCoupon } from './coupons'
import { firstOrders } from './firstOrders'
import { newOrder, type Given, type Order } from './order'
import { addPoints } from './points'
import { give, takeBack } from './sold'

/** So long an order waits to be paid, in milliseconds. */
export const patience = 1_800_000

const all = perWorld<Order[]>(world => firstOrders(world))

/**
 * The one record of what was ordered: lists, details, payments, refunds and badges read it. The newest comes first. What
 * has waited too long is called off.
 */
export function orders(world: World): Order[] {
  for (const order of all(world))
    if (order.status === 0 && order.created + patience <= Date.now()) order.status = 4
  return all(world)
}

export function place(world: World, given: Given): Order {
  const before = orders(world)
  const order = newOrder(before[0]!.id + 1, given)
  before.unshift(order)
  return order
}

/** The caller's orders. */
export function ordersOf(call: Call): Order[] {
  const { id } = userOf(call)
  return orders(call.world).filter(({ owner, isDeleted }) => owner === id && !isDeleted)
}

export function requiredOrder(call: Call, field = 'order_id'): Order {
  const found = ordersOf(call).find(({ id }) => id === Number(call.required(field)))
  if (!found) throw new Refuse('订单不存在')
  return found
}

const buyer = (world: World, order: Order) => accounts(world).find(({ id }) => id === order.owner)

/** The order is paid: coupon and points go now, and what was bought is theirs. */
export function settle(world: World, order: Order): void {
  const account = buyer(world, order)
  if (account && order.coupon) spendCoupon(world, account, order.coupon.id)
  if (account && order.points) addPoints(world, account, -order.points.score)
  for (const { kind, id } of order.lines) give({ world, account }, [kind, id])
  order.status = order.kind === 'product' ? 1 : 3
}

/** The buyer has their money and points back, and no longer what they bought. */
export function undo(world: World, order: Order): void {
  const account = buyer(world, order)
  if (account && order.points) addPoints(world, account, order.points.score)
  for (const { kind, id } of order.lines) takeBack({ world, account }, [kind, id])
}
