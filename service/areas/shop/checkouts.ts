import type { CheckoutReply, PaidOrder, WaitingOrder } from '@/areas/shop/types'
import { yuan } from '@/utils/money'
import { Done, get, post, type Base, type Call } from '../../core'
import { bindMobile, userOf } from '../account/accounts'
import { unpaidForMs, requiredOrder } from './orders'
import { addressFor, deliveryAddress, isServed } from './addresses'
import { order } from './payment'
import { bill, goodsOf, meansOf, pointsReply } from './pricing'
import { sold, type Ref } from './sold'

/** What is sold under each path. */
const kinds = { course: 'course', classes: 'class', product: 'product' } as const

/** The older checkouts have the service choose a coupon, and number the ways to pay otherwise. */
const bases: { base: Base; appliesCoupons: boolean; coins: number }[] = [
  { base: 'index', appliesCoupons: true, coins: 1 },
  { base: 'third', appliesCoupons: false, coins: 3 },
]

function checkout(call: Call, ref: Ref, appliesCoupons: boolean): CheckoutReply {
  const { id, title, cover_img } = sold(call, ref)
  const { priced, coupons, deduction } = bill(call, goodsOf(call, ref), {
    coupon: appliesCoupons ? 'best' : undefined,
  })
  const { lines, total, freight, coupon, due } = priced
  const address = ref[0] === 'product' ? addressFor(call) : undefined
  return {
    info: {
      id,
      title,
      cover_img,
      total_price: yuan(total),
      final_price: yuan(due),
      save_money: yuan(coupon?.saved ?? 0),
      mc_ids: String(coupon?.id ?? ''),
      // Only the checkout of a class has them here.
      coupons: ref[0] === 'class' ? coupons : undefined,
      freight_price: yuan(freight),
      delivery_status: isServed(address) ? 1 : 0,
      taobao_url: call.address('web/shop'),
      ...pointsReply(call, deduction),
    },
    lists: lines.map(line => ({
      id: line.id,
      cover_img: line.cover_img,
      title: line.title,
      spec_name: line.spec_name ?? '',
      price: yuan(line.price),
      num: line.num,
    })),
    coupons: ref[0] === 'class' ? undefined : coupons,
    address,
  }
}

for (const { base, appliesCoupons, coins } of bases) {
  for (const [path, kind] of Object.entries(kinds)) {
    const refOf = (call: Call): Ref => [kind, Number(call.required('id'))]
    get(base, `${path}/payment`, call => checkout(call, refOf(call), appliesCoupons))
    post(base, `${path}/payment_action`, call => {
      const ref = refOf(call)
      const isPosted = kind === 'product' || sold(call, ref).isPosted
      return order(call, goodsOf(call, ref), {
        means: meansOf(call, appliesCoupons),
        withCoins: call.number('payment') === coins,
        address: isPosted ? deliveryAddress(call, kind) : undefined,
        remark: call.text('remark'),
      })
    })
  }
}

get('index', 'product/order_pay', (call): { info: WaitingOrder } => {
  const { created, due, status } = requiredOrder(call)
  const now_time = Math.floor(Date.now() / 1000)
  const expire_time = status === 0 ? Math.floor((created + unpaidForMs) / 1000) : now_time
  return { info: { now_time, expire_time, pay_amount: yuan(due) } }
})

get('index', 'course/pay_success', (call): { info: PaidOrder } => {
  const { order_no, due } = requiredOrder(call)
  return { info: { mobile: userOf(call).mobile, pay_amount: yuan(due), order_no } }
})

/** Guests have no number yet. */
post('index', 'scene/exclusive_mobile', call => {
  bindMobile(call, call.required('mobile'), '该手机号已注册，请登录后领取')
  return new Done('领取成功')
})
