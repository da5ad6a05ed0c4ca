import { computed, readonly, ref } from 'vue'
import type { PaymentRequest } from '@/phone/outside/payment'
import { hideToast, toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed, isDone, type Reply } from '@/request'
import { changed } from '@/store/changes'
import { notThere, sendOnce, type Look } from '@/store/sendOnce'
import { whoIsHere } from '@/store/session'
import { showWork } from '@/ui/atWork'
import { noReply } from '@/utils/texts'
import { isOrderPaid } from '../requests'
import type { Prepared } from '../types'
import { handOver, type Ending } from './handOver'
import {
  isStillPrepared,
  keepUnsettled,
  markOf,
  maySellAnother,
  unsettledOrder,
  type LastOrder,
} from './lastOrder'
import type { Price } from './usePrice'

/** A way to pay: one of the phone's payment channels, or coins. */
export type Way = PaymentRequest['provider'] | 'coins'

/** What differs between the pages that sell. `What` is the chosen article on pages that sell several. */
interface PurchaseRow<What> {
  /** The shown price. Nothing can be ordered while it is loading. */
  price?: Price
  /** How the result is shown: by the page's `PaymentResult`, by a toast, or by other means of the page. */
  told?: 'result' | 'toast' | 'elsewhere'
  /** Makes the order; left out if there is one already. */
  order?(way: Way, what: What): Promise<Reply<Prepared>>
  /** What is shown of the order besides `What`: its price, its address. Once that has changed, another order is made. */
  shows?(): unknown
  /** Prepares the payment; left out if `order` does that, too. */
  prepare?(order_id: number | undefined, way: Way, what: What): Promise<Reply<Prepared>>
  /** Whether there is still money to pay. By default `type` 1, or no `type`, means yes. */
  isDue?(reply: Prepared): boolean
  /** The request to the payment channel; by default `prepay` is the order's data. */
  request?(reply: Prepared, way: PaymentRequest['provider']): PaymentRequest
  /** Looks up whether it is bought, after a lost reply. Pages that sell the same thing must use the same name for it. */
  proof?(what: What): [name: string, look: Look]
  /** Called when the service has refused the order: the page may be out of date. */
  refused?(): void
  /** Called after the payment, before other pages are told. The order's id is known if this purchase has made it. */
  paid?(what: What, order_id?: number): void
}

/** "unanswered": no reply has said whether it is paid. A second try looks that up first. */
export type Outcome = 'paid' | 'failed' | 'unanswered'

/** How long a popup takes to close before the next one may open. */
const popupClosesMs = 200

const pause = (ms: number) => new Promise<void>(done => setTimeout(done, ms))

/**
 * Sells something: makes the order, lets the person pay, and finds out the result.
 *
 *     const purchase = usePurchase({
 *       price,
 *       order: way => requests.orderCourse({ id, payment: way === 'coins' ? 1 : undefined }),
 *       proof: () => [`course ${id}`, ownsCourse(id)],
 *     })
 *     <button :disabled="!purchase.isReady.value" @click="purchase.pay('wxpay')">立即付款</button>
 *     <PaymentResult :of="purchase" :next="exits.study" @again="pay()" />
 *
 * From the first tap until the result is shown, further taps do nothing.
 */
export function usePurchase<What = void>(row: PurchaseRow<What>) {
  const {
    told = 'result',
    isDue = ({ type = 1 }: Prepared) => type === 1,
    request = ({ prepay }: Prepared, provider) => ({ provider, orderInfo: prepay }),
  } = row
  const page = usePage()
  const working = <Answer>(work: Promise<Answer>) => showWork(work, '提交中...', page)
  const outcome = ref<Outcome>()
  const isBusy = ref(false)
  let made: LastOrder | undefined

  /** How the payment channel has ended, if it came to that while the page was open. */
  let ending: Ending | undefined
  /** It is an earlier order that is paid, maybe for another version or without the add-ons. */
  let isEarlier = false
  /** The person would rather wait for the result of an earlier payment. */
  let isPutOff = false
  /** Whoever signs in meanwhile neither pays for it nor hears of it. */
  let isStillHere = whoIsHere()

  /** Orders and pays. `undefined` means that nobody knows whether it is paid. */
  async function attempt(way: Way, what: What): Promise<Reply<true>> {
    const name = row.proof?.(what)[0]
    const wanted = markOf([what, row.shows?.(), !row.prepare && way])
    const unsettled = name === undefined ? undefined : unsettledOrder(name)
    const last = row.prepare ? (made ?? unsettled) : unsettled
    const isSame = last?.wanted === wanted && (row.prepare || isStillPrepared(last))
    const kept = isSame ? last : undefined
    isPutOff = !kept && unsettled !== undefined && !(await maySellAnother(unsettled))
    if (isPutOff || !isStillHere()) return undefined
    let prepared = kept?.reply ?? {}
    if (row.order && !kept) {
      const reply = await working(row.order(way, what))
      if (failed(reply)) return reply
      prepared = reply
      made = { reply, wanted, madeAt: Date.now() }
      if (way === 'coins' || !isDue(reply)) return true
    } else made = kept
    if (!isStillHere()) return undefined
    if (row.prepare) {
      const reply = await working(row.prepare(made?.reply.order_id, way, what))
      if (failed(reply)) return kept && reply ? replaceOrder(way, what) : reply
      prepared = reply
      if (way === 'coins' || !isDue(reply)) return true
    }
    if (!page.onTop) {
      // The person has left the page: don't open the payment there. Some orders can be paid later from the list.
      if (row.order && row.prepare) toast('订单已提交，请在我的订单中支付')
      return undefined
    }
    const note = (order?: LastOrder) => name !== undefined && keepUnsettled(name, order, Boolean(row.prepare))
    if (made) note({ ...made, isCalledOff: false })
    const isPayerHere = isStillHere
    const asked = request(prepared, way as PaymentRequest['provider'])
    ending = await handOver(asked, page, () => isPayerHere() && tellPaid(what))
    const { isPaid, problem } = ending ?? {}
    if (made && isPayerHere() && (problem || isPaid === false))
      note(problem && !row.prepare ? undefined : { ...made, isCalledOff: true })
    if (!isPaid) return undefined
    await working(Promise.race([heardOf(what), pause(5000)]))
    return true
  }

  function tellPaid(what: What): void {
    if (!page.onTop && told !== 'elsewhere') toast('订单支付成功')
    row.paid?.(what, made?.reply.order_id)
    changed('courses')
  }

  /** The channel may tell the service some seconds later than us. Until then no page would find what was bought. */
  async function heardOf(what: What): Promise<void> {
    const [, look] = row.proof?.(what) ?? []
    if (!look || look.isOneOfMany) return
    for (let looks = 0; looks < 5 && (await look.find()) === 0; looks++) await pause(1000)
  }

  /** The service takes no payment for the last order. Unless it is paid after all, another one is made and paid. */
  async function replaceOrder(way: Way, what: What): Promise<Reply<true>> {
    const isPaid = await working(isOrderPaid(made?.reply.order_id).find())
    if (isPaid !== 0) return failed(isPaid) ? undefined : true
    made = undefined
    if (row.proof) keepUnsettled(row.proof(what)[0], undefined, true)
    return attempt(way, what)
  }

  /** Pays once, however often a reply gets lost. Without a `proof` the payment channel's answer counts. */
  async function payOnce(way: Way, what: What): Promise<Reply<unknown>> {
    if (!row.proof) return (await attempt(way, what)) ?? notThere
    const [name, look] = row.proof(what)
    let isNew = false
    const reply = await sendOnce(name, { ...look, find: () => working(look.find()) }, () => {
      isNew = true
      return attempt(way, what)
    })
    isEarlier = !isNew
    return reply
  }

  async function buy(way: Way, what: What): Promise<Outcome | undefined> {
    ending = undefined
    isEarlier = isPutOff = false
    isStillHere = whoIsHere()
    const reply = await payOnce(way, what)
    if (!isStillHere()) return undefined
    if (!failed(reply)) return 'paid'
    if (isPutOff) return undefined
    if (ending) {
      const { isPaid, problem } = ending
      const isSure = reply !== undefined && (isPaid !== undefined || problem !== undefined)
      if (problem || told !== 'elsewhere') toast(isSure ? problem || '支付失败' : noReply)
      return isSure ? 'failed' : 'unanswered'
    }
    if (!page.onTop) return undefined
    isDone(reply)
    if (reply?.msg) {
      row.refused?.()
      changed('courses') // the person may have bought it already
    }
    return undefined
  }

  function end(how: Outcome | undefined): void {
    if (how) outcome.value = how
    isBusy.value = false
  }

  return {
    /** The result of the last try that got as far as paying. */
    outcome,
    /** From the tap until the result is shown. */
    isBusy: readonly(isBusy),
    isReady: computed(() => !isBusy.value && !row.price?.isLoading.value),
    /** Whether it is theirs already, as far as the service says: bought on another phone, or with a lost reply. */
    async isOwned(what: What): Promise<boolean> {
      return row.proof !== undefined && (await row.proof(what)[1].find()) !== 0
    },

    /** Answers whether it is paid. */
    async pay(way: Way, what: What): Promise<boolean | undefined> {
      if (isBusy.value) return undefined
      page.staysOffline = true // without a network the error page would hide the result
      if (row.price && !row.price.isSure.value) return void row.price.askAgain()
      isBusy.value = true
      hideToast() // the result of the last try
      const how = await buy(way, what)
      if (how === 'paid') {
        tellPaid(what)
        if (isEarlier) toast('上次的订单已支付，本次未扣款') // in place of a toast that says that this one is
        made = undefined
      }
      if (how && told === 'result') page.later(popupClosesMs, () => end(how))
      else end(how)
      return how === 'paid'
    },
  }
}

export type Purchase = Pick<ReturnType<typeof usePurchase>, 'outcome' | 'isReady'>
