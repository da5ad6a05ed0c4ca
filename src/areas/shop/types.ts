import type { Coupon } from './coupons/types'

/** What is for sale: a course, a book, a paper or a class package. */
export interface Goods {
  id: number
  /** 1 question bank, 2 video course, 3 book, 4 paper; only the hot list tells it. */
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
  /** 1: the price is the lowest of several. */
  compose?: number
}

/** How far somebody is with a course; each kind has figures of its own. */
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

/** Something for sale as the older lists tell of it: who has it sees how far they are. */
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

/** What is for sale, as its own page tells of it. */
export interface GoodsInfo {
  id: number
  title: string
  /** The first one goes along when it is shared. */
  banner?: string[]
  label?: string[]
  price: string
  original_price: string
  feature?: string
  /** How many have bought it, and how many more it says. */
  sale_num: number
  virtual_sale_num?: number
  /** 1: `su_desc` is what the seller promises, otherwise how it is used. */
  su_type: number
  su_desc: string
  /** The description, as markup. */
  content: string
  evaluation_num?: number
  /** 1: the user has it. */
  buy_status: number
  /** Of a course: what it is, how the chapters of a question bank stand, and whether it can be tried. */
  type?: number
  temp_type?: number
  try_status?: number
  /** Of what comes by post: 0 is for sale no longer, and how many are left. */
  status?: number
  inventory_num?: number
}

/** What a buyer says of it. */
export interface Review {
  id: number
  avatar?: string
  nickname: string
  /** Where they work or study. */
  unit_school?: string
  content: string
}

/** What many reviews say, and how many. */
export interface ReviewTag {
  label_name: string
  num: number
}

export interface GoodsReply {
  info: GoodsInfo
  /** Sold in its place, each with an id of its own. Where there are any, `specs` don't count. */
  composes?: Variant[]
  /** What comes by post may come in several of these. */
  specs?: Variant[]
  /** Of the older pages what reviews say, of the newer ones texts about the goods. */
  labels?: (ReviewTag | string)[]
  evaluations?: Review[]
  coupons?: Coupon[]
  /** Whom to ask before buying, and afterwards. */
  service_info?: { presale_url?: string; after_url?: string }
}

export interface ReviewsReply {
  labels?: ReviewTag[]
  lists?: Review[]
  total_page: number
}

/** One of several ways in which something is sold: another course in its place, or a version of the same. */
export interface Variant {
  id: number
  /** A version has a `name`, a course in its place a `title`. */
  name?: string
  title?: string
  cover_img: string
  price: string
  original_price?: string
  /** 1: the user has it. */
  buy_status?: number
  /** Of a version: 0 can't be chosen, and how many are left. */
  status?: number
  inventory_num?: number
}

/** What can be ordered along with something, or comes with it. */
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
  /** The version that it comes in. */
  spec_id?: number
  spec_name?: string
}

export interface Bundle {
  lists?: AddOn[]
  /** What comes with it at no cost. */
  frees?: AddOn[]
  /** Of a course that is asked for in place of another: whether the user has it, and what it is. */
  buy_status?: number
  type?: number
  temp_type?: number
}

export interface ShippingAddress {
  id: number
  /** Who receives it. */
  name: string
  mobile: string
  province: string
  city: string
  district: string
  /** Street and number. */
  address: string
  /** 1: used unless another one is chosen. */
  type: number
}

/** A province with its cities, or a city with its districts. Addresses hold the names. */
export interface Region {
  label: string
  children?: Region[]
}

/** What the user's points can pay of an order. */
export interface PointsDeduction {
  /** How many the user has. */
  integral: number
  deduction_price: string
  /** How many that takes. */
  deduction_score?: number
  /** The rule, as markup. */
  exchange_desc: string
}

/** What an order would come to. */
export interface CheckoutInfo extends PointsDeduction {
  id: number
  title: string
  cover_img: string
  /** Of all lines, before anything is taken off. */
  total_price: string
  /** After what the service takes off by itself, before points. */
  final_price: string
  save_money: string
  /** The coupons that the service has applied: sent back as they came. */
  mc_ids: string
  /** Of a class they stand here. */
  coupons?: Coupon[]
  freight_price: string
  /** 0: nothing is delivered to this address. */
  delivery_status?: number
  /** The same in another shop on the web. */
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

/** The reply to an order, or to the wish to pay one. */
export interface Prepared {
  order_id?: number
  /** The order as the payment channel wants it: handed on as it came. */
  prepay?: unknown
  /** 1: money is still due. */
  type?: number
}

/** Times are the service's, in seconds. */
export interface WaitingOrder {
  now_time: number
  expire_time: number
  pay_amount: string
}

export interface Payment {
  /** Of the buyer; empty when the service knows none. */
  mobile: string
  pay_amount: string
  order_no: string
}

/** 1 WeChat, 2 Alipay, 3 coins, 4 another shop on the web. */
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
