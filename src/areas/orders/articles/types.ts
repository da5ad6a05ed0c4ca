import type { PointsDeduction } from '@/areas/shop'
import type { PaymentRequest } from '@/phone/outside/payment'

/** On one point of the exam. Who hasn't bought it reads its beginning. */
export interface Article {
  id: number
  title: string
  image: string
  read_num: number
  price: string
  /** Markup. */
  content: string
  /** 0: not bought. */
  buy_status: number
  /** 1: it can also be had by sharing it. */
  share_status: number
}

interface RelatedArticle {
  id: number
  title: string
  label: string
  read_num: number
}

export interface ArticleReply {
  info: Article
  lists?: RelatedArticle[]
}

export interface ArticleCheckout {
  material: Pick<Article, 'image' | 'title' | 'price'> & {
    /** 1: points may pay a part of it. */
    integral_type: number
  }
  info: PointsDeduction
}

export interface ArticleOrder {
  order_id?: number
  /** 2: points have paid it all. */
  type: number
  /** Here it is all that the payment channel is asked with. */
  prepay?: PaymentRequest
}
