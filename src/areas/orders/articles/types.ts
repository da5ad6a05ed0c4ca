import type { PointsDeduction } from '@/areas/shop'
import type { PaymentRequest } from '@/phone/outside/payment'

/** An article on one exam topic. */
export interface Article {
  id: number
  title: string
  image: string
  read_num: number
  price: string
  /** HTML; only the beginning if the article isn't bought. */
  content: string
  /** 0: not bought. */
  buy_status: number
  /** 1: sharing the article unlocks it, too. */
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
    /** 1: a part can be paid with points. */
    integral_type: number
  }
  info: PointsDeduction
}

export interface ArticleOrder {
  order_id?: number
  /** 2: points have paid all of it. */
  type: number
  prepay?: PaymentRequest
}
