/** 1: an amount off, 2: an amount off from a least sum on, 3: a percentage off. A newer service may send others. */
export type CouponType = 1 | 2 | 3

export interface Coupon {
  id: number
  name: string
  type: CouponType
  direct_money?: number | string
  full_money?: number | string
  reduce_money?: number | string
  /** 85: the price is 85 per cent of what it was. */
  discount_num?: number
  /** The last day, ready to show. */
  finish_time?: string
  explain?: string
  /** What it can be used for. */
  scene_type?: number
  /** 1: the user has claimed it. */
  have_status?: number
  /** Only of the user's own coupons. 0: unused, 1: used, 2: expired. */
  status?: number

  // The fields for the older pages and the points shop.

  /** What types 1 and 2 take off. */
  money?: number | string
  start_time?: string
  /** Not 0: valid for a single article. Otherwise `main_type` 1 means valid for everything. */
  object_id?: number
  main_type?: number
  /** 1: can be combined with others. */
  overlying_status?: number
  /** Not 0: the user has claimed it. */
  got_status?: number
}

/** A redeemed activation code, and what it has opened. */
export interface RedeemedCode {
  cover_img: string
  title: string
  code_no: string
}
