import { computed, ref } from 'vue'
import { device } from '@/phone/device'
import { payment } from '@/phone/outside/payment'
import { toast } from '@/phone/overlays'
import { navigateTo, usePage } from '@/phone/pages'
import { failed, isDone } from '@/request'
import { showWork } from '@/ui/atWork'
import { once } from '@/utils/once'
import * as requests from '../requests'
import type { LessonOrder } from '../types'
import type { Lesson } from './useLesson'

export type Offer = 'lesson' | 'remaining'

/** Buys lessons on the page, with money or coins; `paid` follows a payment. */
export function usePurchase({ current, single }: Lesson, paid: () => void) {
  const { course_id: id = '', fromAdType, adId } = usePage().query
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

  return {
    prices,
    paysWithCoins,

    buy: once(async (offer: Offer) => {
      const prepared = await showWork(order(offer, 1))
      if (!isDone(prepared)) return
      if (await payment.pay({ provider: 'wxpay', orderInfo: prepared.prepay })) paid()
      else toast('支付失败')
    }),

    async buyWithCoins(offer: Offer): Promise<boolean> {
      const isPaid = isDone(await order(offer, 2))
      if (isPaid) paid()
      return isPaid
    },

    buyCourse: () => navigateTo('pages1/index/goodsDetail/payment', { id, ...from, payType: 12 }),
  }
}
