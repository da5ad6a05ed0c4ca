import type { PaymentRequest } from '@/phone/outside/payment'
import { hideToast, toast } from '@/phone/overlays'
import type { usePage } from '@/phone/pages'
import { failed, type Refusal } from '@/request'
import { goodToKnow } from '@/store/goodToKnow'
import { isInDoubt } from '@/store/doubts'
import { whoIsHere } from '@/store/session'
import { showWork } from '@/ui/atWork'
import type { Prepared } from '../types'
import { handOver, type Ending, type LeftAlone } from './handOver'
import { isSettled } from './isSettled'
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
 * Tries to buy something. If the last order was for the same, that one is paid. `isUntold`: the service doesn't say what the
 * person has bought by now.
 */
export async function attempt<What>(
  row: PurchaseRow<What>,
  page: ReturnType<typeof usePage>,
  way: Way,
  what: What,
  isUntold = false,
): Promise<Result> {
  const request = row.request ?? (({ prepay }, provider) => ({ provider, orderInfo: prepay }))
  const due = row.due?.(what)
  const isStillHere = whoIsHere()
  const calledOff: Result = { is: 'called off' }

  const [name, look] = row.proof?.(what) ?? []
  const wanted = markOf([what, row.shows?.()])
  const known = name === undefined ? undefined : lastOrder(name)
  return buy(known, isUntold && isInDoubt(name!) ? 'unanswered' : known?.ending)

  async function buy(last: LastOrder | undefined, lastEnding: LastOrder['ending']): Promise<Result> {
    let order = last && canBePaid(last) ? last : undefined
    // A channel takes the money for one order once, but knows nothing of another order or another channel.
    const isRepeated = order ? order.way === way : !row.order
    if (!isRepeated && !(await mayPayAgain(lastEnding))) return calledOff

    if (!isStillHere()) return calledOff
    if (!order && row.order) {
      const reply = await submitting(row.order(way, what), page)
      if (failed(reply)) {
        // An order for points takes them at once. Without knowing what there was before, no look can tell this one later.
        if (!reply && due === 0 && isUntold)
          keep({ reply: {}, wanted: '', way, madeAt: 0, ending: 'unanswered' })
        return { is: 'refused', reply }
      }
      const made: Prepared = { ...reply } // it may be `null`
      if (isSettled(way, due, made)) return { is: 'settled', order_id: made.order_id }
      order = { reply: made, wanted, way, madeAt: Date.now() }
      keep(order)
    }

    if (!isStillHere()) return calledOff
    const order_id = order?.reply.order_id
    let prepared = order?.reply
    if (row.prepare) {
      const reply = await submitting(row.prepare(order_id, way, what), page)
      if (failed(reply)) {
        if (reply && row.order && order === last) return replace(last!)
        // Where no money is due, this order may have been settled as it was made.
        return { is: 'refused', reply, order_id: due === 0 ? order_id : undefined }
      }
      prepared = { ...reply }
      if (isSettled(way, due, prepared)) return { is: 'settled', order_id }
    }
    // The page says that it costs nothing, and the service that it does. Only who doesn't have it yet is asked to pay.
    if (due === 0 && (await look?.find()) !== 0) return { is: 'unanswered', order_id }

    if (!page.onTop) {
      // Nobody is asked to pay on another page. Some orders can be paid later from the list.
      if (row.order && row.prepare) toast('订单已提交，请在我的订单中支付')
      return calledOff
    }
    if (order) keep({ ...order, way, ending: 'unanswered' }) // the phone may end the app meanwhile
    const ending = await handOver(request(prepared!, way as PaymentRequest['provider']), page)
    if (order && ending.is !== 'left') keep(after(order, ending))
    return { ...ending, order_id }
  }

  /** Whether the last order is what is wanted now. Without `prepare` it can be paid in one way only, and for a while. */
  function canBePaid(last: LastOrder): boolean {
    if (row.order && last.wanted !== wanted) return false
    return row.prepare !== undefined || (last.way === way && isStillPrepared(last))
  }

  function after(order: LastOrder, ending: Ending): LastOrder {
    if (ending.is !== 'failed' || ending.problem === undefined) return { ...order, way, ending: ending.is }
    // What the channel has said before still counts. What came with the order may have expired: then another one is made.
    return row.prepare ? order : { ...order, madeAt: 0 }
  }

  /** The service takes no payment for the last order. Unless that is paid after all, another one is made and paid. */
  async function replace(last: LastOrder): Promise<Result> {
    const { order_id = 0 } = last.reply
    const paid = await submitting(goodToKnow(look!.find), page)
    if (!failed(paid) && Number(paid) >= order_id) return { is: 'paid before', order_id }
    hideToast() // the refusal
    return buy(undefined, failed(paid) ? 'unanswered' : last.ending)
  }

  function keep(order: LastOrder): void {
    if (name !== undefined && isStillHere()) keepOrder(name, order, Boolean(row.prepare))
  }
}
