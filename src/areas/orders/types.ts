/** An order of what comes by post. Lists tell the first fields, an order's own page all of them. */
export interface ShopOrder {
  id: number
  order_no: string
  /** 0 unpaid, 1 to be sent, 2 sent, 3 done, 4 cancelled, 5 given back. Lists say 30 for 3, and 31 once it is rated. */
  status: number
  status_name: string
  /** Of an order that is given back: 0 on its way, 1 refunded, 2 to be looked at, 3 to be sent back, 4 sent back. */
  refund_status: number
  images: string[]
  /** How many pieces. */
  num: number
  pay_amount: string
  /** 3: bought in the shop for points, and paid there. */
  type: number
}

export interface ShopOrderDetails extends ShopOrder {
  /** 1: rated. */
  evaluation_status: number
  evaluation_time?: string
  amount: string
  freight_money: string
  promotion_money: string
  deduction_money: string
  coupon_money: string
  deduction_score: number
  contact_name: string
  contact_mobile: string
  contact_address: string
  delivery_time?: string
  delivery_name?: string
  delivery_no?: string
  remark: string
  create_time: string
}

export interface OrderLine {
  id: number
  img: string
  title: string
  spec_name: string
  unit_price: string
  buy_num: number
  /** 1: it comes by post. */
  unit_type: number
}

export interface OrderRefund {
  refund_reason?: string
  refuse_reason?: string
  refund_no?: string
  refund_name?: string
}

export interface OrderReply {
  info: ShopOrderDetails
  lists: OrderLine[]
  /** An empty list where there is none. */
  refund?: OrderRefund | []
}
