export interface Coupon {
  id: number
  name: string
  /** 1 an amount off, 2 an amount off from a sum on, 3 a share of the price. */
  type: number
  direct_money?: number | string
  full_money?: number | string
  reduce_money?: number | string
  /** 85: the price is 85 per cent of what it was. */
  discount_num?: number | string
  /** Until when it counts, in words. */
  finish_time?: string
  explain?: string
  /** What it can be used for. */
  scene_type?: number
  /** 1: the user has it. */
  have_status?: number
  /** Of one's own: 0 unused, 1 used, 2 expired. */
  status?: number

  // The older pages and the shop for points hear of it in other words.

  /** What types 1 and 2 take off. */
  money?: number | string
  start_time?: string
  /** Not 0: it counts for one thing only. Else 1 in `main_type` says that it counts for everything. */
  object_id?: number
  main_type?: number
  /** 1: it counts beside others. */
  overlying_status?: number
  /** Not 0: the user has it. */
  got_status?: number
}

/** An activation code that was redeemed, and what it was for. */
export interface RedeemedCode {
  cover_img: string
  title: string
  code_no: string
}
