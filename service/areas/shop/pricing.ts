import type { Coupon } from '@/areas/shop'
import { savingOf } from '@/areas/shop/coupons/saving'
import type { PointsDeduction } from '@/areas/shop/types'
import { hundredths, yuan } from '@/utils/money'
import { Refuse, type Call } from '../../core'
import { accountOfToken } from '../account/accounts'
import type { OrderLine, Priced } from './order'
import { addressFor, freightTo } from './addresses'
import { usableCoupons } from './coupons'
import { pointsOf } from './points'
import { addOnsOf, sold, type Ref } from './sold'

/** So many points pay one yuan. */
const pointsForYuan = 10

/** What is ordered and what it costs in any case, the money in hundredths. */
export interface Goods {
  lines: OrderLine[]
  freight?: number
  /** A discount that everybody gets. */
  promotion?: number
  /** Points that it costs. */
  score?: number
}

/** What somebody wants to pay a part with. */
export interface Means {
  /** The id of one of their coupons, or whichever saves most. */
  coupon?: number | 'best'
  withPoints?: boolean
}

interface Bill {
  /** What it costs and uses up. */
  priced: Priced
  /** Coupons that would save something, the best one first, and what points could pay of the rest. */
  coupons: Coupon[]
  deduction: { score: number; saved: number }
}

/**
 * What an order costs somebody, and what it uses up. The checkout shows it, the order is charged it, and the payment
 * takes it. A coupon or points that they no longer have are refused: nobody pays more than they have seen.
 */
export function bill(call: Call, goods: Goods, { coupon: wanted, withPoints }: Means = {}): Bill {
  const { lines, freight = 0, promotion = 0, score = 0 } = goods
  const total = lines.reduce((sum, line) => sum + line.price * line.num, 0)
  const reduced = total - promotion
  const coupons = usableCoupons(call, lines[0]!.kind, reduced)
  const coupon = wanted === 'best' ? coupons[0] : coupons.find(({ id }) => id === wanted)
  if (wanted && wanted !== 'best' && !coupon) throw new Refuse('优惠券已使用或已过期')
  const saved = coupon ? savingOf(coupon, reduced) : 0

  const deduction = deductionOf(call, reduced - saved, score)
  if (withPoints && !deduction.score) throw new Refuse('您积分不足！')
  const paid = withPoints ? deduction : { score: 0, saved: 0 }
  const priced = {
    ...{ lines, total, freight, promotion },
    coupon: coupon && { id: coupon.id, saved },
    points: { score: score + paid.score, saved: paid.saved },
    due: reduced - saved - paid.saved + freight,
  }
  return { priced, coupons, deduction }
}

/** What somebody's points can pay of a sum, when so many of them are spent already. Only whole yuan are paid so. */
function deductionOf(call: Call, sum: number, spent: number): Bill['deduction'] {
  const left = Math.max(0, pointsOf(call.world, accountOfToken(call.world, call.token)) - spent)
  const yuan = Math.floor(Math.min(sum / 100, left / pointsForYuan))
  return { score: yuan * pointsForYuan, saved: yuan * 100 }
}

/** The same as the checkouts say it. */
export const pointsReply = (call: Call, { score, saved }: Bill['deduction']): PointsDeduction => ({
  integral: pointsOf(call.world, accountOfToken(call.world, call.token)),
  deduction_price: yuan(saved),
  deduction_score: score,
  exchange_desc: `<p>每<b>${pointsForYuan}积分</b>可抵扣1元，支付成功后扣除。</p>`,
})

/** What an order wants to pay with. Classes are ordered without saying which coupon was taken off. */
export function meansOf(call: Call, appliesCoupons = false): Means {
  const isSilent = appliesCoupons && !('mc_ids' in call.fields)
  return {
    coupon: isSilent ? 'best' : call.number('mc_id') || call.number('mc_ids'),
    withPoints: call.number('type') === 1,
  }
}

function lineOf(call: Call, ref: Ref, spec_id = 0): OrderLine {
  const [kind, id] = ref
  const goods = sold(call, ref)
  const spec = goods.specs?.find(one => one.id === spec_id) ?? goods.specs?.[0]
  const { title, cover_img } = goods
  const price = hundredths((spec ?? goods).price)
  return { kind, id, title, cover_img, spec_id: spec?.id, spec_name: spec?.name, price, num: 1 }
}

/** What a call asks for, with the add-ons that go along. */
export function goodsOf(call: Call, ref: Ref): Goods {
  const wanted = call.text('purchase_ids').split(',').map(Number)
  const addOns = addOnsOf(call, ref).filter(([, id]) => wanted.includes(id))
  const lines = [lineOf(call, ref, call.number('spec_id')), ...addOns.map(addOn => lineOf(call, addOn))]
  const isPosted = lines.some(({ kind }) => kind === 'product')
  return { lines, freight: isPosted ? freightTo(addressFor(call)) : 0 }
}
