import type { Call } from '../../core'
import type { OrderLine } from './order'
import { addressFor, freightTo } from './addresses'
import type { Goods } from './pricing'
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
export const offered = [...offers]

interface Wanted {
  id: number
  spec_id: number
  num: number
}

/** What somebody wants from the shop for points. What costs points only is sent at no cost. */
export function goodsForPoints(call: Call, { id, spec_id, num }: Wanted): Required<Goods> & { offer: Offer } {
  const { title, cover_img, specs: looks } = sold(call, ['product', id])
  const goods = offers.get(id)!
  const spec = goods.specs?.find(one => one.id === spec_id) ?? goods.specs?.[0]
  const offer = spec ?? goods
  const look = looks?.find(one => one.id === spec?.id)
  const line: OrderLine = {
    ...{ kind: 'product', id, title, num, price: offer.price },
    cover_img: look?.cover_img ?? cover_img,
    spec_id: spec?.id,
    spec_name: spec?.name,
  }
  return {
    offer,
    lines: [line],
    score: offer.score * num,
    promotion: (goods.promotion ?? 0) * num,
    freight: offer.price ? freightTo(addressFor(call)) : 0,
  }
}
