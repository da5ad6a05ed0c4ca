import type { AddOn, CheckoutInfo, Coupon, GoodsInfo, Review, ReviewTag, ShippingAddress } from '@/areas/shop'

/** What something costs in the shop for points: points, money, or both. */
export interface PointsPrice {
  score: number
  price: string
}

export interface PointsSpec extends PointsPrice {
  id: number
  name: string
  cover_img: string
  /** How many are left. */
  inventory_num: number
  /** 1: it can be chosen. */
  status: number
}

interface PointsGoods extends Omit<GoodsInfo, 'buy_status'>, PointsPrice {
  cover_img: string
  inventory_num: number
  /** 1: it is for sale. */
  status: number
  specs?: PointsSpec[]
}

export interface PointsGoodsReply {
  info: PointsGoods
  specs?: PointsSpec[]
  coupons?: Coupon[]
  /** What goes well with it. */
  lists?: AddOn[]
  evaluations?: Review[]
  labels?: ReviewTag[]
}

/** What an order for points would come to. */
export interface PointsOrderInfo extends CheckoutInfo, PointsPrice {
  spec_id?: number
  spec_name?: string
  original_price?: string
  /** Not 0: it comes by post. */
  inventory_num: number
  promotion_money: string
  coupon_money: string
  /** The points that are due in any case. */
  final_score: number
}

export interface PointsCheckoutReply {
  info: PointsOrderInfo
  /** Those that the service has taken off. */
  coupons?: Coupon[]
  /** An empty list where there is none. */
  address?: ShippingAddress | []
}
