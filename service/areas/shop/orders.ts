import { perWorld, Refuse, type Call, type World } from '../../core'
import { accounts, callAs, userOf, type Account } from '../account/accounts'
import { addCoins } from './coins'
import { holdsCoupon, spendCoupon } from './coupons'
import { firstOrders } from './firstOrders'
import { newOrder, type OrderDraft, type Order } from './order'
import { grant, rightTo, type OwnedKind } from './ownership'
import { addPoints } from './points'
import { companionsOf, give, has, takeBack, type Ref } from './sold'

/** An unpaid order is cancelled after this time. */
export const unpaidForMs = 1_800_000

const all = perWorld<Order[]>(world => firstOrders(world))

/** Whether an order can still be paid: in time, with its coupon unused, and while the buyer has none of its goods. */
function canWait(world: World, { owner, created, coupon, lines }: Order): boolean {
  const buyer = callAs(world, owner)
  return (
    Date.now() < created + unpaidForMs &&
    (!coupon || holdsCoupon(buyer, coupon.id)) &&
    !lines.some(line => has(buyer, line))
  )
}

/**
 * The one record of what was ordered: lists, details, payments, refunds and badges read it. The newest comes first. What
 * can no longer be paid is called off.
 */
export function orders(world: World): Order[] {
  for (const order of all(world)) if (order.status === 0 && !canWait(world, order)) order.status = 4
  return all(world)
}

export function place(world: World, given: OrderDraft): Order {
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

/** Everything that the buyer gets with an order. */
const contentsOf = ({ lines, companions = [] }: Order): Ref[] => [
  ...lines.map(({ kind, id }): Ref => [kind, id]),
  ...companions,
]

const buyer = (world: World, order: Order) => accounts(world).find(({ id }) => id === order.owner)

/** The order is paid: coupon and points go now, and what was bought is theirs. */
export function settle(world: World, order: Order): void {
  const account = buyer(world, order)
  if (account && order.coupon) spendCoupon(world, account, order.coupon.id)
  if (account && order.points) addPoints(world, account, -order.points.score)
  const call = callAs(world, order.owner)
  order.companions = order.lines.flatMap(({ kind, id }) => companionsOf(call, [kind, id]))
  for (const ref of contentsOf(order)) give({ world, account }, ref)
  order.status = order.kind === 'product' ? 1 : 3
}

/** Gives the orders of one account to another one, with everything that was bought. */
export function passOnOrders(world: World, from: Account, to: Account): void {
  for (const order of orders(world).filter(({ owner }) => owner === from.id)) {
    order.owner = to.id
    for (const [kind, id] of contentsOf(order)) {
      const right = rightTo(callAs(world, from.id), kind as OwnedKind, id)
      if (right) grant(world, to, kind as OwnedKind, id, right)
    }
  }
}

/** The buyer has their money, coins and points back, and no longer what they bought. */
export function undo(world: World, order: Order): void {
  const account = buyer(world, order)
  if (account && order.points) addPoints(world, account, order.points.score)
  if (order.withCoins) addCoins(world, order.owner, order.due)
  for (const ref of contentsOf(order)) takeBack({ world, account }, ref)
}
