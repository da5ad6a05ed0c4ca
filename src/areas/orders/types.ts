import type { StudyFigures } from '@/areas/shop'

/** An order of posted goods, as lists have it. */
export interface ShopOrder {
  id: number
  order_no: string
  /** 0 unpaid, 1 to be sent, 2 sent, 3 done, 4 cancelled, 5 given back. Lists say 30 for 3, and 31 once it is rated. */
  status: number
  status_name: string
  /** If `status` is 5: 0 on its way, 1 refunded, 2 to be reviewed, 3 to be sent back, 4 sent back. */
  refund_status: number
  images: string[]
  /** The number of pieces. */
  num: number
  pay_amount: string
  /** 3: an order of the points shop. */
  type: number
}

interface ShopOrderDetails extends ShopOrder {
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
  /** 1: it is sent by post. The older page reads the same from `type`. */
  unit_type: number
  type?: number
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
  /** An empty list or `null` if there is no refund. */
  refund?: OrderRefund | [] | null
}

export interface OrderStatusTab {
  type: number
  name: string
  num: number
}

export interface OrdersReply {
  types?: OrderStatusTab[]
  lists?: ShopOrder[]
  total_page: number
}

/** How far the refund of a course or class is: 0 not asked for, 1 asked for, 2 granted, 3 refused. */
interface Refundable {
  refund_status: number
  /** 0: it is too late for a refund. */
  can_status?: number
  /** Why it was refused. */
  verify_reason?: string
}

export interface CourseOrderItem {
  course_id: number
  course_img: string
  course_title: string
  /** 1, 2 and 6 are question banks, 3 and 4 video courses, 7 are e-books. */
  course_type?: number
  /** 1: the question bank's chapters are a plain list. */
  temp_type?: number
  /** How long the course is valid, ready to show. */
  effective_day: string
  /** 1: the course opens in the newer pages. Lists have `v3_is`, the order's own page `show_v3_status`. */
  v3_is?: number
  show_v3_status?: number
}

/** Courses that were bought together. */
export interface CourseOrder extends Refundable {
  id: number
  order_no: string
  main_course_id: number
  items?: CourseOrderItem[]
  pay_amount: string
}

export interface CourseOrdersReply {
  lists?: CourseOrder[]
  more: number
}

export interface ClassOrder extends Refundable {
  id: number
  order_no: string
  name: string
  cover_img: string
  class_id: number
  /** 1: a study pack without a class, otherwise a class. */
  v3_is?: number
  /** 2: refunded. */
  pay_status: number
}

export interface ClassOrdersReply {
  list?: ClassOrder[]
  more: number
}

export interface ServiceReply {
  service_info?: { after_url?: string }
}

/** What the page for refunds and returns shows of an order. */
export interface RefundForm {
  info: {
    order_no: string
    pay_amount: string
    /** 1: the parcel isn't sent yet. 2: it is. */
    status: number
    freight_money: string
    refund_amount: string
  }
  lists: RefundLine[]
}

interface RefundLine {
  object_img: string
  object_title: string
  spec_name?: string
  pay_amount: string
  buy_num: number
}

interface ReturnCarrier {
  id: number
  name: string
  code: string
}

export interface ReturnReply {
  lists: ReturnCarrier[]
  info: { refund_name: string; refund_phone: string; refund_address: string }
}

/** The way of a parcel, the newest entry first. */
export interface TrackingReply {
  info?: { delivery_name: string; delivery_no: string }
  lists?: TrackingEntry[]
}

interface TrackingEntry {
  context: string
  time: string
}

interface RatingLabel {
  id: number
  name: string
}

/** A line of an order, or a course, that can be rated. */
export interface RatedLine {
  id: number
  object_img: string
  object_title: string
  /** 1: rated. */
  evaluation_status: number
}

export interface OrderRatingReply {
  labels?: RatingLabel[]
  lists?: RatedLine[]
}

export interface CourseRatingReply {
  labels?: RatingLabel[]
  info: { id: number; course_img: string; course_title: string }
}

/** A course that the person studies, with their progress. */
export interface StudiedCourse extends StudyFigures {
  /** The row's id, by which a course is rated. */
  id: number
  course_id: number
  course_title: string
  course_type: number
  temp_type?: number
  /** 1: bought. */
  buy_status: number
  effective_day: string
  /** 0: not rated yet. */
  evaluation_status: number
}

/** An article on one exam topic. */
export interface StudiedPoint {
  title: string
  material_id: number
}

export interface StudyReply<Row> {
  lists?: Row[]
  total_page: number
}
