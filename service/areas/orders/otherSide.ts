import type { World } from '../../core'
import type { Order, Parcel } from '../shop/order'
import { undo } from '../shop/orders'

/** How long the seller takes to act. */
const actsAfterMs = 10_000

/** The carriers of parcels, here and back. */
export const carriers = [
  { id: 1, name: '飞鸽速运', code: 'FG' },
  { id: 2, name: '骆驼快递', code: 'LT' },
  { id: 3, name: '驿站专递', code: 'YZ' },
]

export const newParcel = (no: string, { name } = carriers[0]!): Parcel => {
  return { carrier: name, no, sent: Date.now() }
}

/** What the seller does next with an order, if it is their turn. */
function nextStep({ id, kind, status, refund_status, refund }: Order): Partial<Order> | undefined {
  if (kind !== 'product') return refund_status === 1 ? { refund_status: 2 } : undefined
  if (status === 1) return { status: 2, parcel: newParcel(`FG10${id}`) }
  if (status !== 5) return undefined
  if (refund_status === 2) return { refund_status: refund?.isReturn ? 3 : 0 }
  if (refund_status === 0) return { refund_status: 1 }
  return refund_status === 3 && refund?.parcel ? { refund_status: 4 } : undefined
}

const isOver = ({ kind, refund_status }: Order) => (kind === 'product' ? [1, 4] : [2]).includes(refund_status)

const waiting = new WeakMap<Order, ReturnType<typeof setTimeout>>()

/** Call it when the buyer has done something: the seller answers a little later, as long as it is their turn. */
export function awaitOtherSide(world: World, order: Order): void {
  clearTimeout(waiting.get(order))
  if (!nextStep(order)) return
  const act = () => {
    Object.assign(order, nextStep(order))
    if (isOver(order)) undo(world, order)
    awaitOtherSide(world, order)
  }
  waiting.set(order, setTimeout(act, actsAfterMs))
}
