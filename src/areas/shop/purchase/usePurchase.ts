import { computed, readonly, ref } from 'vue'
import { payment, type PaymentRequest } from '@/phone/outside/payment'
import { hideToast, toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed, isDone, type Reply } from '@/request'
import { changed } from '@/store/changes'
import { notThere, sendOnce, type Look } from '@/store/sendOnce'
import { showWork } from '@/ui/atWork'
import { noReply } from '@/utils/texts'
import type { Prepared } from '../types'
import type { Price } from './usePrice'

/** How something is paid: through one of the phone's channels, or with coins. */
export type Way = PaymentRequest['provider'] | 'coins'

/** What differs between the pages that sell. `What` is what a tap asked for, where a page sells several things. */
interface PurchaseRow<What> {
  /** What the person sees that it costs. Nothing is ordered while that is on its way. */
  price?: Price
  /** Who tells how it ended: the page's `PaymentResult`, a short text, or somebody else. */
  told?: 'result' | 'toast' | 'elsewhere'
  /** Makes the order. Left out where it stands already. */
  order?(way: Way, what: What): Promise<Reply<Prepared>>
  /** Prepares the order's payment, where making the order doesn't do that, too. */
  prepare?(order_id: number | undefined, way: Way, what: What): Promise<Reply<Prepared>>
  /** Whether there is anything to pay after such a reply: where it doesn't say `type`, there is. */
  isDue?(reply: Prepared): boolean
  /** What the channel is asked with, where `prepay` is more than the order. */
  request?(reply: Prepared, way: PaymentRequest['provider']): PaymentRequest
  /** Another try pays the same order. */
  keepsOrder?: boolean
  /** Tells whether it is theirs, or paid. Every road to the same thing gives it the same name. */
  proof?(what: What): [name: string, look: Look]
  /** The service won't sell it so: what the page shows may be out of date. */
  refused?(): void
  /** It is paid. Called before other pages hear of it. */
  paid?(what: What): void
}

/** "unanswered": it may be paid, and nobody has said so. Another try looks first. */
export type Outcome = 'paid' | 'failed' | 'unanswered'

/** How long a popup takes to close before the next one may open. */
const popupClosesMs = 200

/**
 * Sells something on a page: has the order made, the person pay, and finds out how that ended.
 *
 *     const purchase = usePurchase({
 *       price,
 *       order: way => requests.orderCourse({ id, payment: way === 'coins' ? 1 : undefined }),
 *       proof: () => [`course ${id}`, ownsCourse(id)],
 *     })
 *     <button :disabled="!purchase.isReady.value" @click="purchase.pay('wxpay')">立即付款</button>
 *     <PaymentResult :of="purchase" :next="exits.study" @again="pay()" />
 *
 * Taps are dropped from the first one until the result stands.
 */
export function usePurchase<What = void>(row: PurchaseRow<What>) {
  const {
    told = 'result',
    isDue = ({ type = 1 }: Prepared) => Number(type) === 1,
    request = ({ prepay }: Prepared, provider) => ({ provider, orderInfo: prepay }),
  } = row
  const page = usePage()
  const outcome = ref<Outcome>()
  const isBusy = ref(false)
  let order_id: number | undefined

  /** The person has been asked to pay. */
  let isAsked = false

  /** Without a reply it may be paid all the same, also when the channel says no. */
  async function attempt(way: Way, what: What): Promise<Reply<true>> {
    const kept = row.keepsOrder && outcome.value ? order_id : undefined
    let prepared: Prepared = {}
    if (row.order && !kept) {
      const reply = await showWork(row.order(way, what), '提交中...')
      if (failed(reply)) return reply
      prepared = reply
      order_id = reply.order_id
      if (way === 'coins' || !isDue(reply)) return true
    }
    if (row.prepare) {
      const reply = await showWork(row.prepare(order_id, way, what), '提交中...')
      if (reply && failed(reply) && kept) {
        order_id = undefined // it was called off meanwhile
        return attempt(way, what)
      }
      if (failed(reply)) return reply
      prepared = reply
      if (way === 'coins' || !isDue(reply)) return true
    }
    if (!page.onTop) {
      // Nobody is asked to pay on another page. An order whose payment is prepared apart waits among theirs.
      if (row.order && row.prepare) toast('订单已提交，请在我的订单中支付')
      return undefined
    }
    isAsked = true
    return (await payment.pay(request(prepared, way as PaymentRequest['provider']))) || undefined
  }

  async function buy(way: Way, what: What): Promise<Outcome | undefined> {
    isAsked = false
    const proof = row.proof?.(what)
    const send = () => attempt(way, what)
    // Without a proof the channel's word counts.
    const reply = proof ? await sendOnce(...proof, send) : ((await send()) ?? notThere)
    if (!failed(reply)) return 'paid'
    if (isAsked) {
      if (told !== 'elsewhere') toast(reply ? '支付失败' : noReply)
      return reply ? 'failed' : 'unanswered'
    }
    if (!page.onTop) return undefined
    isDone(reply)
    if (reply?.msg) {
      row.refused?.()
      changed('courses') // it may be theirs already
    }
    return undefined
  }

  /** Until the result stands a tap would order once more. */
  function end(how: Outcome | undefined): void {
    if (how) outcome.value = how
    isBusy.value = false
  }

  return {
    /** How the last try ended. One that never came to paying changes nothing. */
    outcome,
    /** From the tap until the result stands. */
    isBusy: readonly(isBusy),
    isReady: computed(() => !isBusy.value && !row.price?.isLoading.value),

    /** Answers whether it is paid now. */
    async pay(way: Way, what: What): Promise<boolean | undefined> {
      if (isBusy.value) return undefined
      page.staysOffline = true // how it ends is told here, whatever becomes of the network
      if (row.price && !row.price.isSure.value) return void row.price.askAgain()
      isBusy.value = true
      hideToast() // what the last try came to
      const how = await buy(way, what)
      if (how === 'paid') {
        if (!page.onTop && told === 'result') toast('订单支付成功')
        row.paid?.(what)
        changed('courses')
      }
      if (how && told === 'result') page.later(popupClosesMs, () => end(how))
      else end(how)
      return how === 'paid'
    },
  }
}

export type Purchase = Pick<ReturnType<typeof usePurchase>, 'outcome' | 'isReady'>
