import type { PointsCheckoutReply, PointsGoodsReply, PointsSpec } from '@/areas/orders/points/types'
import type { AddOn, Prepared } from '@/areas/shop'
import { yuan } from '@/utils/money'
import { get, paged, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { addressFor, deliveryAddress } from '../shop/addresses'
import { couponsFor, olderCoupon } from '../shop/coupons'
import { description } from '../shop/goods'
import { order } from '../shop/payment'
import { goodsForPoints, offered, offerOf } from '../shop/pointsPricing'
import { bill, meansOf, pointsReply } from '../shop/pricing'
import { productRow } from '../shop/products'
import { reviews, reviewTags } from '../shop/reviews'
import { sold } from '../shop/sold'

get('index', 'integral/index', call => {
  const { rows, more } = paged(call, offered)
  const lists = rows.map(([id, { score, price }]) => ({ ...productRow(id), score, price: yuan(price) }))
  return { lists, more }
})

function wanted(call: Call) {
  const id = Number(call.required('id'))
  const offer = offerOf(id)
  if (!offer) throw new Refuse('商品不存在或已下架')
  return { id, offer }
}

/** The add-ons that are offered with everything in the points shop. */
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

function goodsOf(call: Call) {
  const { id } = wanted(call)
  const num = Math.max(0, Math.floor(call.number('num', 1)))
  return goodsForPoints(call, { id, spec_id: call.number('spec_id'), num })
}

get('index', 'integral/direct', (call): PointsCheckoutReply => {
  userOf(call)
  const goods = goodsOf(call)
  const { priced, coupons, deduction } = bill(call, goods, { coupon: 'best' })
  const { offer, promotion, score } = goods
  const { lines, total, freight, coupon, due } = priced
  const { id, title, cover_img, spec_id, spec_name } = lines[0]!
  const saved = coupon?.saved ?? 0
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
      ...pointsReply(call, deduction),
    },
    coupons: coupons.slice(0, 1).map(olderCoupon),
    address: addressFor(call) ?? [],
  }
})

post('index', 'integral/direct_action', (call): Prepared => {
  const goods = goodsOf(call)
  const { num } = goods.lines[0]!
  if (!num) throw new Refuse('请选择购买数量')
  if (num > goods.offer.stock) throw new Refuse('库存不足')
  return order(call, goods, {
    means: meansOf(call),
    address: deliveryAddress(call, 'product'),
    isForPoints: true,
    remark: call.text('remark'),
  })
})
