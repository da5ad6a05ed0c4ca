import type { PointsCheckoutReply, PointsGoodsReply, PointsSpec } from '@/areas/orders/points/types'
import type { AddOn, Prepared } from '@/areas/shop'
import { yuan } from '@/utils/money'
import { get, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { addressFor, isServed } from '../shop/addresses'
import { couponsFor, olderCoupon, usableCoupons } from '../shop/coupons'
import { description } from '../shop/goods'
import { pointsOf } from '../shop/points'
import { offerOf, priceInPoints } from '../shop/pointsPricing'
import { deductionOf, pointsForYuan } from '../shop/pricing'
import { reviews, reviewTags } from '../shop/reviews'
import { sold } from '../shop/sold'
import { place, settle } from '../shop/orders'

function wanted(call: Call) {
  const id = Number(call.required('id'))
  const offer = offerOf(id)
  if (!offer) throw new Refuse('商品不存在或已下架')
  return { id, offer }
}

/** What goes well with everything here. */
const addOns = (call: Call): AddOn[] => {
  const [card, course] = [sold(call, ['product', 412]), sold(call, ['course', 11010])]
  return [
    { ...card, subtitle: '', goods_id: card.id, spec_id: 1, spec_name: '便携装' },
    { ...course, subtitle: '与本商品一起学，考点不遗漏', course_id: course.id },
  ]
}

get('index', 'integral/info', (call): PointsGoodsReply => {
  const { id, offer } = wanted(call)
  const { title, cover_img, original_price } = sold(call, ['product', id])
  const specs = (offer.specs ?? []).map((spec): PointsSpec => ({
    id: spec.id,
    name: spec.name,
    cover_img,
    score: spec.score,
    price: yuan(spec.price),
    inventory_num: spec.stock,
    status: 1,
  }))
  return {
    info: {
      ...{ id, title, cover_img, original_price, specs },
      label: ['积分专享', '48小时发货'],
      banner: [cover_img, '/service/media/banner-4.png'],
      score: offer.score,
      price: yuan(offer.price),
      sale_num: 312,
      virtual_sale_num: 1000,
      su_type: 1,
      su_desc: '48小时内发货，7天无理由退换',
      content: description(title),
      evaluation_num: reviews.length,
      status: 1,
      inventory_num: offer.stock,
    },
    specs,
    coupons: couponsFor(call).map(olderCoupon),
    lists: addOns(call),
    evaluations: reviews.slice(0, 2),
    labels: reviewTags,
  }
})

function priced(call: Call, withPoints = false) {
  const { id } = wanted(call)
  const num = Math.max(0, Math.floor(call.number('num', 1)))
  return priceInPoints(call, { id, spec_id: call.number('spec_id'), num, withPoints })
}

get('index', 'integral/direct', (call): PointsCheckoutReply => {
  const user = userOf(call)
  const { lines, offer, total, score, promotion, coupon, freight, due } = priced(call)
  const { id, title, cover_img, spec_id, spec_name } = lines[0]!
  const deduction = deductionOf(call, due - freight, score)
  const saved = coupon?.saved ?? 0
  const applied = usableCoupons(call, 'product', total - promotion).filter(one => one.id === coupon?.id)
  return {
    info: {
      ...{ id, title, cover_img, spec_id, spec_name },
      original_price: sold(call, ['product', id]).original_price,
      inventory_num: offer.stock,
      score: offer.score,
      price: yuan(offer.price),
      total_price: yuan(total),
      freight_price: yuan(freight),
      promotion_money: yuan(promotion),
      coupon_money: yuan(saved),
      mc_ids: String(coupon?.id ?? ''),
      final_price: yuan(due),
      final_score: score,
      save_money: yuan(promotion + saved),
      integral: pointsOf(call.world, user),
      deduction_price: yuan(deduction.saved),
      deduction_score: deduction.score,
      exchange_desc: `<p>每<b>${pointsForYuan}积分</b>可抵扣1元，支付成功后扣除。</p>`,
    },
    coupons: applied.map(olderCoupon),
    address: addressFor(call) ?? [],
  }
})

/** What costs no money is paid at once. */
post('index', 'integral/direct_action', (call): Prepared => {
  const user = userOf(call)
  const address = addressFor(call)
  if (!address) throw new Refuse('请添加收货地址')
  if (!isServed(address)) throw new Refuse('该地区暂不支持配送')
  const { offer, lines, total, freight, promotion, coupon, points, due } = priced(
    call,
    call.number('type') === 1,
  )
  if (!lines[0]!.num) throw new Refuse('请选择购买数量')
  if (lines[0]!.num > offer.stock) throw new Refuse('库存不足')
  if (pointsOf(call.world, user) < points.score) throw new Refuse('您积分不足！')
  const order = place(call.world, {
    ...{ lines, total, freight, promotion, coupon, points, due, address },
    owner: user.id,
    isForPoints: true,
    remark: call.text('remark'),
  })
  if (!due) settle(call.world, order)
  return { order_id: order.id, type: due ? 1 : 2 }
})
