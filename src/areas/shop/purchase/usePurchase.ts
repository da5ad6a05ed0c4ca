import { computed, readonly, ref } from 'vue'
import { hideToast, toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { isDone } from '@/request'
import { changed } from '@/store/changes'
import { whoIsHere } from '@/store/session'
import { noReply } from '@/utils/texts'
import type { Result } from './attempt'
import type { Ending } from './handOver'
import { payOnce } from './payOnce'
import type { PurchaseRow, Way } from './purchaseRow'

/** "unanswered": nobody has said whether it is paid. A second try looks that up first. */
export type Outcome = Ending['is']

/** How long a popup takes to close before the next one may open. */
const popupClosesMs = 200

/**
 * Sells something: makes the order, lets the person pay, and finds out the result.
 *
 *     const purchase = usePurchase({
 *       price,
 *       due: () => hundredths(price.data.value?.info.final_price),
 *       order: way => requests.orderCourse({ id, payment: way === 'coins' ? 1 : undefined }),
 *       proof: () => [`course ${id}`, owns(api.courseInfo, id)],
 *     })
 *     <button :disabled="!purchase.isReady.value" @click="purchase.pay('wxpay')">立即付款</button>
 *     <PaymentResult :of="purchase" :next="exits.study" @again="pay()" />
 *
 * From the first tap until the result is shown, further taps do nothing.
 */
export function usePurchase<What = void>(row: PurchaseRow<What>) {
  const { told = 'result' } = row
  const page = usePage()
  const outcome = ref<Outcome>()
  const isBusy = ref(false)

  function tellPaid(what: What, order_id?: number): void {
    if (!page.onTop && told !== 'elsewhere') toast('订单支付成功')
    row.paid?.(what, order_id)
    changed('courses')
  }

  /** Tells the person and the other pages. Answers the outcome if it came to a payment. */
  function tell(result: Result, what: What): Outcome | undefined {
    switch (result.is) {
      case 'settled':
      case 'paid':
        tellPaid(what, result.order_id)
        return 'paid'
      case 'paid before':
        tellPaid(what, result.order_id)
        toast('上次的订单已支付，本次未扣款') // in place of a toast that says that this one is
        return 'paid'
      case 'failed':
        if (result.problem || told !== 'elsewhere') toast(result.problem || '支付失败')
        return 'failed'
      case 'unanswered':
        if (told !== 'elsewhere') toast(noReply)
        return 'unanswered'
      case 'refused':
        if (!page.onTop) return undefined
        isDone(result.reply)
        if (!result.reply?.msg) return undefined
        row.refused?.()
        changed('courses') // the person may have bought it already
        return undefined
      case 'left':
      case 'called off':
        return undefined
    }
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
      const isStillHere = whoIsHere() // nobody hears of what the person before them has bought
      const result = await payOnce(row, page, way, what)
      const how = isStillHere() ? tell(result, what) : undefined
      if (result.is === 'left')
        void result.ending.then(({ is }) => is === 'paid' && isStillHere() && tellPaid(what, result.order_id))
      if (how && told === 'result') page.later(popupClosesMs, () => end(how))
      else end(how)
      return how === 'paid'
    },
  }
}

export type Purchase = Pick<ReturnType<typeof usePurchase>, 'outcome' | 'isReady'>
