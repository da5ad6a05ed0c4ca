import { computed, ref } from 'vue'
import { device } from '@/phone/device'
import { payment } from '@/phone/outside/payment'
import { toast } from '@/phone/overlays'
import { navigateTo, usePage } from '@/phone/pages'
import { failed, isDone } from '@/request'
import { showWork } from '@/ui/atWork'
import { once } from '@/utils/once'
import * as requests from '../requests'
import type { ChapterReply, LessonOrder, SingleOffer } from '../types'
import type { Lesson } from './useLesson'

export type Offer = 'lesson' | 'remaining'

/** What is sold of a chapter's lessons, beside the whole course. */
export const offerOf = ({ single }: ChapterReply): SingleOffer | undefined =>
  single && 'single_price' in single ? single : undefined

/** Buys lessons on the page, with money or coins; `paid` follows a payment. */
export function usePurchase({ current, single }: Lesson, paid: () => void) {
  const { course_id: id = '', chapter_id = '', fromAdType, adId } = usePage().query
  const from = fromAdType && adId ? { fromAdType, adId } : { fromAdType: '', adId: '' }
  const paysWithCoins = ref(false)

  async function readSwitch(): Promise<void> {
    const reply = await requests.coinSwitch()
    if (!failed(reply)) paysWithCoins.value = reply.chapter_ios_pay === 'on'
  }
  if (device.platform === 'ios') void readSwitch()

  const prices = computed(() => ({
    lesson: single.value?.single_price ?? '',
    remaining: single.value?.remaining_price ?? '',
  }))

  function order(offer: Offer, pay_type: LessonOrder['pay_type']) {
    const price = prices.value[offer]
    const common = { id, price, pay_type, advert: `${from.adId}_${from.fromAdType}` }
    return offer === 'lesson'
      ? requests.orderLesson({ ...common, chapter_id: current.value!.id })
      : requests.orderRemaining(common)
  }

  /** Replies get lost on their way, payments don't: then there is less left to buy than the page shows. */
  async function hasArrived(): Promise<boolean> {
    const reply = await requests.lessons(id, chapter_id)
    return !failed(reply) && (offerOf(reply)?.remaining_num ?? 0) < (single.value?.remaining_num ?? 0)
  }

  async function pay(offer: Offer, pay_type: LessonOrder['pay_type']): Promise<boolean> {
    const ordered = await showWork(order(offer, pay_type))
    if (!failed(ordered)) {
      if (pay_type === 2 || (await payment.pay({ provider: 'wxpay', orderInfo: ordered.prepay }))) return true
    }
    if (await showWork(hasArrived())) return true
    if (isDone(ordered)) toast('支付失败')
    return false
  }

  return {
    prices,
    paysWithCoins,

    /** Answers whether it is theirs now. */
    buy: once(async (...asked: Parameters<typeof pay>) => {
      const isPaid = await pay(...asked)
      if (isPaid) paid()
      return isPaid
    }),

    buyCourse: () => navigateTo('pages1/index/goodsDetail/payment', { id, ...from, payType: 12 }),
  }
}
