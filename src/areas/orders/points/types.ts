import type { AddOn, CheckoutInfo, Coupon, GoodsInfo, Review, ReviewTag, ShippingAddress } from '@/areas/shop'

/** A price in the points shop: points, money, or both. */
export interface PointsPrice {
  score: number
  price: string
}

export interface PointsSpec extends PointsPrice {
  id: number
  name: string
  cover_img: string
  /** Pieces left. */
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
  /** Add-ons. */
  lists?: AddOn[]
  evaluations?: Review[]
  labels?: ReviewTag[]
}

/** The price of an order in the points shop. */
export interface PointsOrderInfo extends CheckoutInfo, PointsPrice {
  spec_id?: number
  spec_name?: string
  original_price?: string
  /** Not 0: it is sent by post. */
  inventory_num: number
  promotion_money: string
  coupon_money: string
  /** The points that the goods cost, apart from those that pay a part of the money. */
  final_score: number
}

export interface PointsCheckoutReply {
  info: PointsOrderInfo
  /** The coupons that the service has applied. */
  coupons?: Coupon[]
  /** An empty list if there is no address. */
  address?: ShippingAddress | []
}
