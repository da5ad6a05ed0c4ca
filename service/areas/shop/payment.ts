import { perWorld, post, Refuse, type Call, type World } from '../../core'

/** An order that waits for its payment. */
interface Due {
  title: string
  price: number
  /** What the payment brings about. */
  paid(): void
}

const dues = perWorld<Map<string, Due>>(() => new Map())

/**
 * Prepares an order for the payment channel; `paid` runs when it is paid, once. What this gives back is the `prepay`
 * of a reply.
 */
export function prepay(world: World, due: Due): string {
  const id = crypto.randomUUID()
  dues(world).set(id, due)
  return id
}

function dueOf(call: Call): Due {
  const due = dues(call.world).get(call.required('orderInfo'))
  if (!due) throw new Refuse('订单不存在或已支付')
  return due
}

post('payment', 'order', call => {
  const { title, price } = dueOf(call)
  return { title, price: price.toFixed(2) }
})

/** The channel tells how a payment ended. After one that failed the order can still be paid. */
post('payment', 'outcome', call => {
  const due = dueOf(call)
  if (call.required('outcome') !== 'paid') return
  dues(call.world).delete(call.required('orderInfo'))
  due.paid()
})
