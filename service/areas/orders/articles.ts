import type { ArticleCheckout, ArticleOrder, ArticleReply } from '@/areas/orders/articles/types'
import { get, post, Refuse, type Call } from '../../core'
import { articleText } from '../../data/articles'
import { userOf } from '../account/accounts'
import { articles } from '../home/olderHome'
import { buyStatus, own } from '../shop/ownership'
import { order } from '../shop/payment'
import { bill, goodsOf, meansOf, pointsReply } from '../shop/pricing'
import { sells } from '../shop/sold'

/** Every other article can be paid entirely with a few points. */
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
    // The last article has nothing to suggest.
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
  const { id, title, image, price } = found(call)
  userOf(call)
  const { deduction } = bill(call, goodsOf(call, ['article', id]))
  return { material: { title, image, price, integral_type: 1 }, info: pointsReply(call, deduction) }
})

/** Other orders return only the channel's data. This one also says which channel it is. */
post('index', 'material/payment_action', (call): ArticleOrder => {
  const { prepay, ...made } = order(call, goodsOf(call, ['article', found(call).id]), {
    means: meansOf(call),
  })
  return { ...made, prepay: { provider: 'wxpay', orderInfo: prepay } }
})
