import type { Coupon } from './coupons/types'

/** A course, book, paper or class package for sale. */
export interface Goods {
  id: number
  /** 1 question bank, 2 video course, 3 book, 4 paper. Only the hot list has it. */
  type?: number
  /** A class package has a `name` instead. */
  title?: string
  name?: string
  cover_img: string
  /** 1 new, 2 hot. */
  badge_type: number
  label: string[]
  sale_num: number
  /** 1: bought. */
  buy_status: number
  original_price: string
  price: string
  /** The points that it costs, beside `price`. */
  score?: number
  /** 1: the price is the lowest of several. */
  compose?: number
}

/** The progress in a course. Each kind of course has its own figures. */
export interface StudyFigures {
  study_num?: number
  study_rate?: number
  exercise_num?: number
  exercise_rate?: number
  exam_num?: number
  done_num?: number
  done_rate?: number
  ebook_num?: number
  ebook_page?: number
}

/** Something for sale in the older lists, with the progress if it is bought. */
export interface StudiedGoods extends StudyFigures {
  id: number
  title: string
  cover_img: string
  /** 1, 2 and 6 are question banks, 3 and 4 video courses, 7 are e-books. */
  type?: number
  temp_type?: number
  /** 1 new, 2 hot. */
  badge_type?: number
  buy_status: number
  label?: string[]
  price?: string
  original_price?: string
  sham_num?: number
  sham_rate?: number
  buy_num?: number
}

/** Something for sale, as its own page has it. */
export interface GoodsInfo {
  id: number
  title: string
  /** The first one is also the picture of shared links. */
  banner?: string[]
  label?: string[]
  price: string
  original_price: string
  feature?: string
  /** The number of real sales, and what is added to it for show. */
  sale_num: number
  virtual_sale_num?: number
  /** 1: `su_desc` is the seller's promise, otherwise a note on how to use it. */
  su_type: number
  su_desc: string
  /** The description, as HTML. */
  content: string
  evaluation_num?: number
  /** 1: the user has it. */
  buy_status: number
  /** Courses only: the kind, how a question bank lists its chapters, and whether there is a trial. */
  type?: number
  temp_type?: number
  try_status?: number
  /** Posted goods only. `status` 0: no longer for sale; `inventory_num`: pieces left. */
  status?: number
  inventory_num?: number
}

export interface Review {
  id: number
  avatar?: string
  nickname: string
  /** Where they work or study. */
  unit_school?: string
  content: string
}

/** A frequent statement in reviews, with its count. */
export interface ReviewTag {
  label_name: string
  num: number
}

export interface GoodsReply {
  info: GoodsInfo
  /** Combinations that are sold in its place, each with its own id. If there are any, `specs` are ignored. */
  composes?: Variant[]
  /** The versions of posted goods. */
  specs?: Variant[]
  /** Frequent statements in reviews (older pages), or texts about the goods (newer ones). */
  labels?: (ReviewTag | string)[]
  evaluations?: Review[]
  coupons?: Coupon[]
  /** Links to customer service for questions before and after buying. */
  service_info?: { presale_url?: string; after_url?: string }
}

export interface ReviewsReply {
  labels?: ReviewTag[]
  lists?: Review[]
  total_page: number
}

/** A variant of something for sale: a combination (a course of its own), or a version of the same goods. */
export interface Variant {
  id: number
  /** A version has a `name`, a combination a `title`. */
  name?: string
  title?: string
  cover_img: string
  price: string
  original_price?: string
  /** 1: the user has it. */
  buy_status?: number
  /** Versions only. `status` 0: can't be chosen; `inventory_num`: pieces left. */
  status?: number
  inventory_num?: number
}

/** An add-on: ordered along with something, or free with it. */
export interface AddOn {
  id: number
  title: string
  subtitle?: string
  label?: string[]
  cover_img: string
  price: string
  original_price: string
  /** 1 comes by post (`goods_id`), 2 a course (`course_id`), 3 a class (`classes_id`). */
  rel_type?: number
  goods_id?: number
  course_id?: number
  classes_id?: number
  /** The version of the add-on. */
  spec_id?: number
  spec_name?: string
}

export interface Bundle {
  lists?: AddOn[]
  /** Free add-ons. */
  frees?: AddOn[]
  /** Only for combinations, and only on older pages: whether it is bought, and its kind. */
  buy_status?: number
  type?: number
  temp_type?: number
}

export interface ShippingAddress {
  id: number
  /** The receiver. */
  name: string
  mobile: string
  province: string
  city: string
  district: string
  /** Street and number. */
  address: string
  /** 1: the default address. */
  type: number
}

/** A province with its cities, or a city with its districts. Addresses hold the names. */
export interface Region {
  label: string
  children?: Region[]
}

/** The part of an order that the user's points can pay. */
export interface PointsDeduction {
  /** The user's points. */
  integral: number
  deduction_price: string
  /** The points that are needed for `deduction_price`. */
  deduction_score?: number
  /** The rules, as HTML. */
  exchange_desc: string
}

/** The price of an order before it is made. */
export interface CheckoutInfo extends PointsDeduction {
  id: number
  title: string
  cover_img: string
  /** All lines without discounts. */
  total_price: string
  /** With the service's discounts, without points. */
  final_price: string
  save_money: string
  /** The coupons that the service has applied: sent back as they came. */
  mc_ids: string
  /** Classes have their coupons here, others in the reply. */
  coupons?: Coupon[]
  freight_price: string
  /** 0: nothing is delivered to this address. */
  delivery_status?: number
  /** The same goods in a shop on the web. */
  taobao_url?: string
}

export interface CheckoutLine {
  id: number
  cover_img: string
  title: string
  spec_name: string
  price: string
  num: number
}

export interface CheckoutReply {
  info: CheckoutInfo
  lists: CheckoutLine[]
  coupons?: Coupon[]
  address?: ShippingAddress
}

/** The reply to making an order, or to preparing its payment. */
export interface Prepared {
  order_id?: number
  /** Data for the payment channel, passed on unchanged. */
  prepay?: unknown
  /** 1: money is still due. Only `isSettled` asks for it, as not every endpoint keeps to that. */
  type?: number
}

/** Times are the service's, in seconds. */
export interface WaitingOrder {
  now_time: number
  expire_time: number
  pay_amount: string
}

export interface PaidOrder {
  /** The buyer's phone number; empty if the service has none. */
  mobile: string
  pay_amount: string
  order_no: string
}

/** 1 WeChat, 2 Alipay, 3 coins, 4 a shop on the web: `payWays` says what the app does with each. */
export interface PaymentMethod {
  type: 1 | 2 | 3 | 4
  name: string
}

export interface PaymentMethods {
  android_payment: PaymentMethod[]
  ios_payment: PaymentMethod[]
  android_default_payment: PaymentMethod['type']
  ios_default_payment: PaymentMethod['type']
}

/** Whether each kind of goods is paid with coins on iPhones: "on" or "off". */
export type CoinSwitches = Record<
  'exam_course_ios_pay' | 'video_course_ios_pay' | 'material_ios_pay' | 'ios_pay' | 'chapter_ios_pay',
  string
>
