import { savingOf } from '@/areas/shop/coupons/saving'
import { hundredths } from '@/utils/money'
import type { Call } from '../../core'
import { accountOfToken } from '../account/accounts'
import type { OrderLine, Priced } from './order'
import { addressFor, freightTo } from './addresses'
import { usableCoupons } from './coupons'
import { pointsOf } from './points'
import { addOnsOf, sold, type Ref } from './sold'

/** So many points pay one yuan. */
export const pointsForYuan = 10

function lineOf(call: Call, ref: Ref, spec_id = 0): OrderLine {
  const [kind, id] = ref
  const goods = sold(call, ref)
  const spec = goods.specs?.find(one => one.id === spec_id) ?? goods.specs?.[0]
  const { title, cover_img } = goods
  const price = hundredths((spec ?? goods).price)
  return { kind, id, title, cover_img, spec_id: spec?.id, spec_name: spec?.name, price, num: 1 }
}

/** The goods that are asked for and the add-ons that go along. */
function linesOf(call: Call, ref: Ref): OrderLine[] {
  const wanted = call.text('purchase_ids').split(',').map(Number)
  const addOns = addOnsOf(call, ref).filter(([, id]) => wanted.includes(id))
  return [lineOf(call, ref, call.number('spec_id')), ...addOns.map(addOn => lineOf(call, addOn))]
}

/** What somebody's points can pay of a sum, when so many of them are spent already. */
export function deductionOf(call: Call, total: number, spent = 0) {
  const user = accountOfToken(call.world, call.token)
  const left = Math.max(0, (user ? pointsOf(call.world, user) : 0) - spent)
  const yuan = Math.floor(Math.min(total / 100, left / pointsForYuan))
  return { score: yuan * pointsForYuan, saved: yuan * 100 }
}

/**
 * What the service asks for what a call wants: a checkout shows it, and its order is charged it. `coupon` is the id of
 * one that the person has.
 */
export function price(call: Call, ref: Ref, { coupon = 0, withPoints = false } = {}): Priced {
  const lines = linesOf(call, ref)
  const total = lines.reduce((sum, line) => sum + line.price * line.num, 0)
  const isPosted = lines.some(({ kind }) => kind === 'product')
  const freight = isPosted ? freightTo(addressFor(call)) : 0
  const chosen = usableCoupons(call, ref[0], total).find(({ id }) => id === coupon)
  const saved = chosen ? savingOf(chosen, total) : 0
  const points = withPoints ? deductionOf(call, total - saved) : undefined
  return {
    lines,
    total,
    freight,
    coupon: chosen && { id: chosen.id, saved },
    points,
    due: total - saved + freight - (points?.saved ?? 0),
  }
}
