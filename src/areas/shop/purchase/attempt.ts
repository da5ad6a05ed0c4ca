import type { PaymentRequest } from '@/phone/outside/payment'
import { hideToast, toast } from '@/phone/overlays'
import type { usePage } from '@/phone/pages'
import { failed, type Refusal } from '@/request'
import { whoIsHere } from '@/store/session'
import { showWork } from '@/ui/atWork'
import type { Prepared } from '../types'
import { handOver, type Ending, type LeftAlone } from './handOver'
import { isStillPrepared, keepOrder, lastOrder, markOf, mayPayAgain, type LastOrder } from './lastOrder'
import type { PurchaseRow, Way } from './purchaseRow'

/** What has come of a try to buy something. */
export type Result = { order_id?: number } & (
  | Ending
  | LeftAlone
  /** The service says that nothing is left to pay: coins or points have paid it, or it is free. */
  | { is: 'settled' }
  /** An earlier order is paid, maybe for another version or without the add-ons. This try has taken no money. */
  | { is: 'paid before' }
  /** The service has refused it, or there was no reply. */
  | { is: 'refused'; reply: Refusal | undefined }
  /** The person would rather wait for the result of the last payment, or has gone before there was anything to pay. */
  | { is: 'called off' }
)

/** Shows on the page that it waits for the service. */
export const submitting = <Answer>(work: Promise<Answer>, page: ReturnType<typeof usePage>) =>
  showWork(work, '提交中...', page)

/**
 * Tries to buy something. There are three steps, and each leads to the next one: `makeOrder`, `preparePayment` and `pay`. If the
 * last order was for the same, that one is paid.
 */
export async function attempt<What>(
  row: PurchaseRow<What>,
  page: ReturnType<typeof usePage>,
  way: Way,
  what: What,
): Promise<Result> {
  const isDue = row.isDue ?? (({ type = 1 }) => type === 1)
  const request = row.request ?? (({ prepay }, provider) => ({ provider, orderInfo: prepay }))
  const isSettled = (reply: Prepared) => way === 'coins' || !isDue(reply)
  const isStillHere = whoIsHere()

  const [name, look] = row.proof?.(what) ?? []
  const wanted = markOf([what, row.shows?.()])
  const last = name === undefined ? undefined : lastOrder(name)
  if (!last) return makeOrder()
  const isSame = !row.order || last.wanted === wanted
  if (isSame && last.way === way && (row.prepare || isStillPrepared(last))) return preparePayment(last)
  // A channel takes the money for one order once, but knows nothing of another order or another channel.
  if (!(await mayPayAgain(last))) return { is: 'called off' }
  return isSame && row.prepare ? preparePayment(last) : makeOrder()

  async function makeOrder(): Promise<Result> {
    if (!isStillHere()) return { is: 'called off' }
    if (!row.order) return preparePayment()
    const reply = await submitting(row.order(way, what), page)
    if (failed(reply)) return { is: 'refused', reply }
    if (isSettled(reply)) return { is: 'settled', order_id: reply.order_id }
    const order = { reply, wanted, way, madeAt: Date.now() }
    keep(order)
    return preparePayment(order)
  }

  async function preparePayment(order?: LastOrder): Promise<Result> {
    if (!isStillHere()) return { is: 'called off' }
    if (!row.prepare) return pay(order!.reply, order)
    const order_id = order?.reply.order_id
    const reply = await submitting(row.prepare(order_id, way, what), page)
    if (failed(reply))
      return reply && row.order && last && order === last ? replace(last) : { is: 'refused', reply }
    return isSettled(reply) ? { is: 'settled', order_id } : pay(reply, order)
  }

  async function pay(prepared: Prepared, order?: LastOrder): Promise<Result> {
    const order_id = order?.reply.order_id
    if (!page.onTop) {
      // Nobody is asked to pay on another page. Some orders can be paid later from the list.
      if (row.order && row.prepare) toast('订单已提交，请在我的订单中支付')
      return { is: 'called off' }
    }
    if (order) keep({ ...order, way, ending: 'unanswered' }) // the phone may end the app meanwhile
    const ending = await handOver(request(prepared, way as PaymentRequest['provider']), page)
    if (order && ending.is !== 'left') keep(after(order, ending))
    return { ...ending, order_id }
  }

  function after(order: LastOrder, ending: Ending): LastOrder {
    if (ending.is !== 'failed' || ending.problem === undefined) return { ...order, way, ending: ending.is }
    // What the channel has said before still counts. What came with the order may have expired: then another one is made.
    return row.prepare ? order : { ...order, wanted: '' }
  }

  /** The service takes no payment for the last order. Unless that is paid after all, another one is made and paid. */
  async function replace(order: LastOrder): Promise<Result> {
    const { order_id = 0 } = order.reply
    const paid = await submitting(look!.find(), page)
    if (failed(paid)) return { is: 'refused', reply: undefined }
    if (Number(paid) >= order_id) return { is: 'paid before', order_id }
    hideToast() // the refusal
    return (await mayPayAgain(order)) ? makeOrder() : { is: 'called off' }
  }

  function keep(order: LastOrder): void {
    if (name !== undefined && isStillHere()) keepOrder(name, order, Boolean(row.prepare))
  }
}
