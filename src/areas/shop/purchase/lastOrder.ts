import { notedInDoubt, noteInDoubt } from '@/store/sendOnce'
import type { Prepared } from '../types'

/**
 * The last order of a purchase. Another try for the same pays that one, and not a second one: a payment channel takes the
 * money for an order only once, also when it has said "cancelled", or the service hears of the payment a minute later.
 */
export interface LastOrder {
  reply: Prepared
  /** What it was for. */
  wanted: string
  madeAt: number
}

/** Where the service can't prepare the payment anew, what it has prepared with the order holds for a while. */
const preparedForMs = 600_000
export const isStillPrepared = ({ madeAt }: LastOrder) => Date.now() - madeAt < preparedForMs

/** Fields that only say from where the purchase was opened. */
const roads = ['from', 'sce']

/** Tells choices apart, without keeping what is in them, such as an address. */
export function markOf(choice: unknown): string {
  const text = JSON.stringify(choice, (field, value: unknown) => (roads.includes(field) ? undefined : value))
  let mark = 0
  for (const letter of text) mark = (Math.imul(mark, 31) + letter.codePointAt(0)!) | 0
  return String(mark)
}

/** The order that a payment channel had last, on any page and also before a restart, while nobody knows that it is paid. */
export const unsettledOrder = (name: string) => notedInDoubt(name) as LastOrder | undefined

/** Of posted goods, orders are looked for by their ids: a paid one from this one on proves the purchase. */
export const keepUnsettled = (name: string, order: LastOrder | undefined, isPosted: boolean) =>
  noteInDoubt(name, order, isPosted && order?.reply.order_id ? order.reply.order_id - 1 : undefined)
