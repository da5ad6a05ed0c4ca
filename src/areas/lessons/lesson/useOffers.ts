import { usePaysWithCoins, usePurchase, type Way } from '@/areas/shop'
import { navigateTo, usePage } from '@/phone/pages'
import { recordIn } from '@/request'
import { isThere, type Look } from '@/store/sendOnce'
import { advertOf, advertTag } from '@/ui/adverts'
import { idsIn } from '@/utils/idOf'
import * as requests from '../requests'
import type { ChapterReply, LessonItem, SingleOffer } from '../types'
import type { Lesson } from './useLesson'

/** One lesson, or all that the person does not have yet. */
export type Offer = LessonItem | 'remaining'

/** What is sold of a chapter's lessons, beside the whole course. */
export function offerOf({ single }: ChapterReply): SingleOffer | undefined {
  const offer = recordIn(single)
  return Number(offer?.single_price) ? offer : undefined
}

/** Buys lessons on the page, with money or coins; `paid` follows a payment. */
export function useOffers({ single }: Lesson, paid: () => void) {
  const { query } = usePage()
  const { course_id: id = 0, chapter_id = 0 } = idsIn(query)

  const priceOf = (offer: Offer) =>
    single.value?.[offer === 'remaining' ? 'remaining_price' : 'single_price'] ?? ''

  function order(way: Way, offer: Offer) {
    const pay_type = way === 'coins' ? 2 : 1
    const common = { id, price: priceOf(offer), pay_type, advert: advertTag(query) } as const
    return offer === 'remaining'
      ? requests.orderRemaining(common)
      : requests.orderLesson({ ...common, chapter_id: offer.id })
  }

  function proof(offer: Offer): [name: string, look: Look] {
    const ask = () => requests.lessons(id, chapter_id)
    const isOpen = ({ lock_status }: LessonItem) => lock_status === 1
    // The number alone proves nothing: it is there to be shown, and the service may leave it at 0.
    const hasAll = (reply: ChapterReply) => reply.lists.every(isOpen) && !offerOf(reply)?.remaining_num
    if (offer === 'remaining') return [`lessons of ${id}`, isThere(ask, hasAll)]
    const hasIt = ({ lists }: ChapterReply) => lists.some(one => one.id === offer.id && isOpen(one))
    return [`lesson ${offer.id}`, isThere(ask, hasIt)]
  }

  const { pay, isOwned } = usePurchase({ told: 'toast', order, shows: () => single.value, proof, paid })

  return {
    priceOf,
    paysWithCoins: usePaysWithCoins(12),
    buy: pay,
    isOwned,
    buyCourse: () => navigateTo('pages1/index/goodsDetail/payment', { id, ...advertOf(query), payType: 12 }),
  }
}
