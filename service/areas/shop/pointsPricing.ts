import type { Call } from '../../core'
import type { Priced } from './order'
import { savingOf } from '@/areas/shop/coupons/saving'
import { addressFor, freightTo } from './addresses'
import { usableCoupons } from './coupons'
import { deductionOf } from './pricing'
import { sold } from './sold'

/** What something costs in the shop for points, the money in hundredths, and how many are left. */
interface Offer {
  score: number
  price: number
  stock: number
}
interface Spec extends Offer {
  id: number
  name: string
}

/** By product: one for points, one for both, one for money. */
const offers = new Map<number, Offer & { specs?: Spec[]; promotion?: number }>([
  [601, { score: 20, price: 0, stock: 86 }],
  [
    602,
    {
      ...{ score: 20, price: 5900, stock: 12 },
      specs: [
        { id: 1, name: '经典白', score: 20, price: 5900, stock: 12 },
        { id: 2, name: '樱花粉（夜光表盘）', score: 25, price: 6900, stock: 0 },
      ],
    },
  ],
  [603, { score: 0, price: 26_800, stock: 30, promotion: 1000 }],
])

export const offerOf = (id: number) => offers.get(id)

interface PointsPriced extends Priced {
  points: { score: number; saved: number }
  /** What it costs in any case, one piece and all. */
  offer: Offer
  score: number
  promotion: number
}

interface Wanted {
  id: number
  spec_id?: number
  num?: number
  withPoints?: boolean
}

/** What the shop for points asks for what a call wants. What costs points only is sent at no cost. */
export function priceInPoints(call: Call, { id, spec_id = 0, num = 1, withPoints }: Wanted): PointsPriced {
  const { title, cover_img, specs: looks } = sold(call, ['product', id])
  const goods = offers.get(id)!
  const spec = goods.specs?.find(one => one.id === spec_id) ?? goods.specs?.[0]
  const offer = spec ?? goods
  const look = looks?.find(one => one.id === spec?.id)
  const total = offer.price * num
  const score = offer.score * num
  const promotion = (goods.promotion ?? 0) * num
  const best = usableCoupons(call, 'product', total - promotion)[0]
  const coupon = best && total ? { id: best.id, saved: savingOf(best, total - promotion) } : undefined
  const rest = total - promotion - (coupon?.saved ?? 0)
  const freight = total ? freightTo(addressFor(call)) : 0
  const deduction = withPoints ? deductionOf(call, rest, score) : { score: 0, saved: 0 }
  return {
    lines: [
      {
        ...{ kind: 'product', id, title, num, price: offer.price },
        cover_img: look?.cover_img ?? cover_img,
        spec_id: spec?.id,
        spec_name: spec?.name,
      },
    ],
    ...{ offer, total, score, promotion, coupon, freight },
    points: { score: score + deduction.score, saved: deduction.saved },
    due: rest + freight - deduction.saved,
  }
}
