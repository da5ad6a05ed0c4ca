import type { ArticleCheckout, ArticleOrder, ArticleReply } from '@/areas/orders/articles/types'
import { hundredths, yuan } from '@/utils/money'
import { get, post, Refuse, type Call } from '../../core'
import { articleText } from '../../data/articles'
import { userOf } from '../account/accounts'
import { articles } from '../home/olderHome'
import { buyStatus, own, owns } from '../shop/ownership'
import { prepay } from '../shop/payment'
import { pointsOf } from '../shop/points'
import { deductionOf, pointsForYuan } from '../shop/pricing'
import { sells } from '../shop/sold'
import { place, settle } from '../shop/orders'

/** In turn they cost what a few points can pay, and more than that. */
const priceOf = (id: number) => (id % 2 ? '2.90' : '2.00')

const picture = (id: number) => `/service/media/article-${(id % 5) + 1}.png`

function found(call: Call) {
  const id = Number(call.required('id'))
  const article = articles().find(one => one.id === id)
  if (!article) throw new Refuse('资料不存在或已下架')
  return { ...article, image: picture(id), price: priceOf(id) }
}

sells('article', {
  find(_call, id) {
    const article = articles().find(one => one.id === id)
    const price = priceOf(id)
    return article && { id, title: article.title, cover_img: picture(id), price, original_price: price }
  },
})

get('index', 'material/info', (call): ArticleReply => {
  const { id, title, image, price, read_num } = found(call)
  return {
    info: {
      ...{ id, title, image, price, read_num },
      content: articleText(title),
      buy_status: buyStatus(call, 'article', id),
      share_status: id % 2,
    },
    // The last one of a category stands alone.
    lists: articles()
      .filter(other => other.id > id && other.id <= id + 3)
      .map(({ id, title, label = '', read_num }) => ({ id, title, label, read_num })),
  }
})

post('index', 'material/share', call => {
  const { id } = found(call)
  userOf(call)
  if (id % 2 === 0) throw new Refuse('该资料不支持分享兑换')
  own(call, 'article', id)
})

get('index', 'material/payment', (call): ArticleCheckout => {
  const { title, image, price } = found(call)
  const deduction = deductionOf(call, hundredths(price))
  return {
    material: { title, image, price, integral_type: 1 },
    info: {
      integral: pointsOf(call.world, userOf(call)),
      deduction_price: yuan(deduction.saved),
      deduction_score: deduction.score,
      exchange_desc: `<p>每<b>${pointsForYuan}积分</b>可抵扣1元，支付成功后扣除。</p>`,
    },
  }
})

post('index', 'material/payment_action', (call): ArticleOrder => {
  const { id, title, image, price } = found(call)
  const owner = userOf(call).id
  if (owns(call, 'article', id)) throw new Refuse('您已拥有该资料，无需重复购买')
  const total = hundredths(price)
  const points = call.number('type') === 1 ? deductionOf(call, total) : undefined
  const due = total - (points?.saved ?? 0)
  const line = { kind: 'article' as const, id, title, cover_img: image, price: total, num: 1 }
  const order = place(call.world, { lines: [line], total, freight: 0, points, due, owner })
  if (!due) settle(call.world, order)
  return {
    order_id: order.id,
    type: due ? 1 : 2,
    prepay: due ? { provider: 'wxpay', orderInfo: prepay(order) } : undefined,
  }
})
