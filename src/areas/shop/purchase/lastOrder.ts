import { modal } from '@/phone/overlays'
import { notedInDoubt, noteInDoubt } from '@/store/doubts'
import type { Prepared } from '../types'
import type { Ending } from './handOver'
import type { Way } from './purchaseRow'

/**
 * The last order of something, kept until the service says that it is paid. Another try for the same pays this one, and not a
 * second one: a payment channel takes the money for an order only once, also when it has said "cancelled", or the service hears
 * of the payment a minute later.
 */
export interface LastOrder {
  reply: Prepared
  /** What it was for. */
  wanted: string
  /** How it was to be paid last. */
  way: Way
  madeAt: number
  /** What the payment channel has said: "unanswered" from the moment that it is asked. */
  ending?: Ending['is']
}

/** Where the service can't prepare the payment anew, what it has prepared with the order holds for a while. */
const preparedForMs = 600_000
export const isStillPrepared = ({ madeAt }: LastOrder) => Date.now() - madeAt < preparedForMs

/**
 * The person has chosen something else since, or another way to pay, or the price has changed. If the last order may be paid all
 * the same, asks them whether to pay again.
 */
export async function mayPayAgain(ending: LastOrder['ending']): Promise<boolean> {
  if (ending !== 'paid' && ending !== 'unanswered') return true
  return modal({
    title: '温馨提示',
    content: '上次付款的结果还未确认。如果已经扣款，请稍后再试，以免重复支付。',
    cancelText: '稍后再试',
    confirmText: '继续支付',
    accent: 'cancel',
    sends: true,
  })
}

/** From where the purchase was opened, and how it is paid: that makes no other order. */
const sideFacts = ['from', 'sce', 'payment']

/** Tells choices apart, without keeping what is in them, such as an address. */
export function markOf(choice: unknown): string {
  const text = JSON.stringify(choice, (field, value: unknown) =>
    sideFacts.includes(field) ? undefined : value,
  )
  let mark = 0
  for (const letter of text) mark = (Math.imul(mark, 31) + letter.codePointAt(0)!) | 0
  return String(mark)
}

/** The last order of what has this name in `proof`, made on any page, and also before a restart. */
export const lastOrder = (name: string) => notedInDoubt(name) as LastOrder | undefined

export function keepOrder(name: string, order: LastOrder, isPosted: boolean): void {
  const { order_id } = order.reply
  if (!isPosted || !order_id) return noteInDoubt(name, order)
  // Orders of posted goods are looked for by their ids: a paid one from this one on proves the purchase.
  noteInDoubt(name, order, order_id - 1)
  noteInDoubt(`order ${order_id}`, order, 0) // it can also be paid among the person's orders
}
