import { computed, type Ref } from 'vue'
import { usePaysWithCoins, usePurchase, type Way } from '@/areas/shop'
import { navigateTo, usePage } from '@/phone/pages'
import { isThere, type Look } from '@/store/sendOnce'
import { advertOf, advertTag } from '@/ui/adverts'
import * as requests from '../requests'
import type { ChapterReply, LessonItem, SingleOffer } from '../types'

export type Offer = 'lesson' | 'remaining'

/** What is sold of a chapter's lessons, beside the whole course. */
export const offerOf = ({ single }: ChapterReply): SingleOffer | undefined =>
  single && 'single_price' in single ? single : undefined

interface Offered {
  forSale: Readonly<Ref<LessonItem | undefined>>
  single: Readonly<Ref<SingleOffer | undefined>>
}

/** Buys lessons on the page, with money or coins; `paid` follows a payment. */
export function useOffers({ forSale, single }: Offered, paid: () => void) {
  const { query } = usePage()
  const { course_id: id = '', chapter_id = '' } = query

  const prices = computed(() => ({
    lesson: single.value?.single_price ?? '',
    remaining: single.value?.remaining_price ?? '',
  }))

  function order(way: Way, offer: Offer) {
    const pay_type = way === 'coins' ? 2 : 1
    const common = { id, price: prices.value[offer], pay_type, advert: advertTag(query) } as const
    return offer === 'lesson'
      ? requests.orderLesson({ ...common, chapter_id: forSale.value!.id })
      : requests.orderRemaining(common)
  }

  function proof(offer: Offer): [name: string, look: Look] {
    const ask = () => requests.lessons(id, chapter_id)
    if (offer === 'remaining') return [`lessons of ${id}`, isThere(ask, reply => !offerOf(reply))]
    const { id: bought } = forSale.value!
    const isOpen = ({ lists }: ChapterReply) => lists.some(one => one.id === bought && one.lock_status === 1)
    return [`lesson ${bought}`, isThere(ask, isOpen)]
  }

  const { pay, isInDoubt } = usePurchase({ told: 'toast', order, proof, paid })

  return {
    prices,
    paysWithCoins: usePaysWithCoins(12),
    buy: pay,
    isInDoubt,
    buyCourse: () => navigateTo('pages1/index/goodsDetail/payment', { id, ...advertOf(query), payType: 12 }),
  }
}
