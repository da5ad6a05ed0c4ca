import type { GoodsReply, Variant } from '@/areas/shop/types'
import { get, type Call } from '../../core'
import { serviceLinks } from '../support/support'
import { couponsFor, olderCoupon } from './coupons'
import { buyStatus } from './ownership'
import { reviews, reviewTags } from './reviews'
import { sold, type Ref } from './sold'

/** Books and papers never count as bought, because they can be bought again. */
const statusOf = (call: Call, [kind, id]: Ref) => (kind === 'course' ? buyStatus(call, kind, id) : 0)

function variant(call: Call, ref: Ref): Variant {
  const { id, title, cover_img, price, original_price } = sold(call, ref)
  return { id, title, cover_img, price, original_price, buy_status: statusOf(call, ref) }
}

export const description = (title: string) => `
  <p><b>${title}</b>依据最新考试大纲编写，覆盖全部考点。</p>
  <p><img src="/service/media/introduction.png"></p>
  <ul><li>考点与真题一次讲透；</li><li>重点内容彩色标注；</li><li>随书附赠思维导图。</li></ul>`

/** The older pages tell what buyers say, the newer ones which coupons there are. */
function goods(call: Call, ref: Ref, isOlder: boolean): GoodsReply {
  const { id, title, label = [], cover_img, composes = [], specs = [], ...sale } = sold(call, ref)
  const { price, original_price, sale_num = 0, type, temp_type } = sale
  const isPosted = ref[0] === 'product'
  const reply: GoodsReply = {
    info: {
      ...{ id, title, label, price, original_price },
      banner: [cover_img, '/service/media/banner-1.png', '/service/media/banner-4.png'],
      feature: '考前一个月，每天半小时',
      sale_num: Math.min(sale_num, 312),
      virtual_sale_num: Math.max(0, sale_num - 312),
      su_type: isPosted ? 1 : 0,
      su_desc: isPosted ? '48小时内发货，7天无理由退换' : '购买后在“学习中心”学习',
      content: description(title),
      evaluation_num: reviews.length,
      buy_status: statusOf(call, ref),
      ...(isPosted ? { status: 1, inventory_num: 200 } : { type, temp_type, try_status: type === 3 ? 1 : 0 }),
    },
    composes: composes.map(one => variant(call, [ref[0], one])),
    specs,
  }
  if (isOlder) {
    const coupons = couponsFor(call).map(olderCoupon)
    return { ...reply, labels: reviewTags, evaluations: reviews.slice(0, 2), coupons }
  }
  return { ...reply, labels: label, coupons: couponsFor(call), service_info: serviceLinks(call) }
}

for (const base of ['index', 'third'] as const)
  for (const kind of ['course', 'product'] as const)
    get(base, `${kind}/info`, call => goods(call, [kind, Number(call.required('id'))], base === 'index'))
