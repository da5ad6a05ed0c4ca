import type { ShippingAddress } from '@/areas/shop/types'
import { timeFormat } from '@/utils/dates'
import type { Ref, SoldKind } from './sold'

/** Amounts are hundredths here; replies write them with `yuan`. */
export interface OrderLine {
  kind: SoldKind
  id: number
  title: string
  cover_img: string
  spec_id?: number
  spec_name?: string
  price: number
  num: number
  isRated?: boolean
}

/** What an order comes to. */
export interface Priced {
  lines: OrderLine[]
  total: number
  freight: number
  /** A discount that everybody gets. */
  promotion?: number
  /** What a coupon takes off, and what points pay. */
  coupon?: { id: number; saved: number }
  points?: { score: number; saved: number }
  due: number
}

export interface Parcel {
  carrier: string
  no: string
  /** In milliseconds. */
  sent: number
}

/** A request for a refund or a return, and the seller's answer. */
interface Return {
  reason: string
  explain?: string
  /** Pictures, by the addresses that uploads were given. */
  images?: string
  /** The goods go back, too. */
  isReturn?: boolean
  parcel?: Parcel
  refused?: string
}

export interface Order extends Priced {
  id: number
  order_no: string
  /** The buyer's id; 0 if the order was made without a sign-in. */
  owner: number
  /** Of its first line. */
  kind: SoldKind
  /** 0 unpaid, 1 to be sent, 2 sent, 3 done, 4 cancelled, 5 given back: then `refund_status` says how far that is. */
  status: 0 | 1 | 2 | 3 | 4 | 5
  /**
   * Of what comes by post: 0 the money is on its way, 1 refunded, 2 to be looked at, 3 to be sent back, 4 sent back.
   * Of anything else: 0 not asked for, 1 asked for, 2 refunded, 3 refused.
   */
  refund_status: number
  /** What the buyer got with it at no cost. */
  companions?: Ref[]
  /** Paid with coins, not through a channel. */
  withCoins?: boolean
  /** Bought in the shop for points. */
  isForPoints?: boolean
  address?: ShippingAddress
  remark: string
  parcel?: Parcel
  refund?: Return
  /** In milliseconds. */
  created: number
  rated?: number
  /** Its owner no longer wants to see it. */
  isDeleted?: boolean
}

export type OrderDraft = Priced & Partial<Order>

export function newOrder(id: number, given: OrderDraft): Order {
  const created = given.created ?? Date.now()
  return {
    owner: 0,
    kind: given.lines[0]!.kind,
    status: 0,
    refund_status: 0,
    remark: '',
    ...given,
    created,
    id,
    order_no: `${timeFormat(created / 1000, 'yyyyMMdd')}${id}`,
  }
}
