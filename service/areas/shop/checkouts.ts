import type { CheckoutReply, Payment, Prepared, WaitingOrder } from '@/areas/shop/types'
import { hundredths, yuan } from '@/utils/money'
import { Done, get, post, Refuse, type Base, type Call } from '../../core'
import { accounts, userOf } from '../account/accounts'
import { patience, place, requiredOrder, settle } from './orders'
import { addressFor, isServed } from './addresses'
import { payWithCoins } from './coins'
import { usableCoupons } from './coupons'
import { owns } from './ownership'
import { prepay } from './payment'
import { pointsOf } from './points'
import { deductionOf, pointsForYuan, price } from './pricing'
import { sold, type Ref } from './sold'

/** What is sold under each path. */
const kinds = { course: 'course', classes: 'class', product: 'product' } as const

/** The older checkouts have the service choose a coupon, and number the ways to pay otherwise. */
const bases: { base: Base; appliesCoupons: boolean; coins: number }[] = [
  { base: 'index', appliesCoupons: true, coins: 1 },
  { base: 'third', appliesCoupons: false, coins: 3 },
]

const couponsAt = (call: Call, ref: Ref) => usableCoupons(call, ref[0], price(call, ref).total)

function checkout(call: Call, ref: Ref, appliesCoupons: boolean): CheckoutReply {
  const { id, title, cover_img } = sold(call, ref)
  const coupons = couponsAt(call, ref)
  const applied = appliesCoupons ? coupons[0]?.id : undefined
  const { lines, total, freight, coupon, due } = price(call, ref, { coupon: applied })
  const deduction = deductionOf(call, due - freight)
  const address = ref[0] === 'product' ? addressFor(call) : undefined
  return {
    info: {
      id,
      title,
      cover_img,
      total_price: yuan(total),
      final_price: yuan(due),
      save_money: yuan(coupon?.saved ?? 0),
      mc_ids: String(applied ?? ''),
      coupons,
      freight_price: yuan(freight),
      delivery_status: isServed(address) ? 1 : 0,
      taobao_url: call.address('web/shop'),
      integral: deductionOf(call, hundredths(1e6)).score,
      deduction_price: yuan(deduction.saved),
      deduction_score: deduction.score,
      exchange_desc: `<p>每<b>${pointsForYuan}积分</b>可抵扣1元，支付成功后扣除。</p>`,
    },
    lists: lines.map(line => ({
      id: line.id,
      cover_img: line.cover_img,
      title: line.title,
      spec_name: line.spec_name ?? '',
      price: yuan(line.price),
      num: line.num,
    })),
    coupons,
    address,
  }
}

/** Courses and classes are had once; what comes by post can be ordered again. */
function order(call: Call, ref: Ref, appliesCoupons: boolean, coins: number): Prepared {
  const [kind, id] = ref
  const owner = userOf(call).id
  if (kind !== 'product' && owns(call, kind as 'course', id)) throw new Refuse('您已拥有该商品，无需重复购买')
  const isPosted = kind === 'product' || sold(call, ref).isPosted
  const address = isPosted ? addressFor(call) : undefined
  if (isPosted && !address) throw new Refuse('请添加收货地址')
  const asked = call.number('address_id')
  if (asked && address && address.id !== asked) throw new Refuse('收货地址已删除，请重新选择')
  if (kind === 'product' && !isServed(address)) throw new Refuse('该地区暂不支持配送')

  // Classes are ordered without saying which coupons were taken off.
  const applied = appliesCoupons && !('mc_ids' in call.fields) ? couponsAt(call, ref)[0]?.id : undefined
  const coupon = call.number('mc_id') || call.number('mc_ids') || applied
  const priced = price(call, ref, { coupon, withPoints: call.number('type') === 1 })
  if (coupon && !priced.coupon) throw new Refuse('优惠券已使用或已过期')
  const paysWithCoins = call.number('payment') === coins
  if (paysWithCoins) payWithCoins(call, priced.due)
  const placed = place(call.world, { ...priced, owner, address, remark: call.text('remark') })
  const isDue = priced.due > 0 && !paysWithCoins
  if (!isDue) settle(call.world, placed)
  const reply = { order_id: placed.id, type: isDue ? 1 : 2 }
  return kind === 'product' ? reply : { ...reply, prepay: prepay(placed) }
}

for (const { base, appliesCoupons, coins } of bases) {
  for (const [path, kind] of Object.entries(kinds)) {
    const refOf = (call: Call): Ref => [kind, Number(call.required('id'))]
    get(base, `${path}/payment`, call => checkout(call, refOf(call), appliesCoupons))
    post(base, `${path}/payment_action`, call => order(call, refOf(call), appliesCoupons, coins))
  }
}

const payOrder = (call: Call): Prepared => {
  const found = requiredOrder(call)
  if (found.status !== 0) throw new Refuse('订单已支付或已取消')
  if (found.points && pointsOf(call.world, userOf(call)) < found.points.score)
    throw new Refuse('您积分不足！')
  const isDue = found.due > 0
  if (!isDue) settle(call.world, found)
  return { order_id: found.id, prepay: prepay(found), type: isDue ? 1 : 2 }
}
for (const base of ['index', 'third'] as const) post(base, 'product/order_pay', payOrder)
post('index', 'integral/order_pay', payOrder)

get('index', 'product/order_pay', (call): { info: WaitingOrder } => {
  const { created, due } = requiredOrder(call)
  const now_time = Math.floor(Date.now() / 1000)
  const expire_time = Math.floor((created + patience) / 1000)
  return { info: { now_time, expire_time: Math.max(now_time, expire_time), pay_amount: yuan(due) } }
})

get('index', 'course/pay_success', (call): { info: Payment } => {
  const { order_no, due } = requiredOrder(call)
  return { info: { mobile: userOf(call).mobile, pay_amount: yuan(due), order_no } }
})

/** Guests have no number yet. */
post('index', 'scene/exclusive_mobile', call => {
  const mobile = call.required('mobile')
  if (accounts(call.world).some(account => account.mobile === mobile))
    throw new Refuse('该手机号已注册，请登录后领取')
  userOf(call).mobile = mobile
  return new Done('领取成功')
})
