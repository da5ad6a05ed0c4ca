import type { Coupon, Variant } from '@/areas/shop'
import type { ClassCourseItem, Listed, Offered } from '../card/types'
import type { CourseChapter, LessonNode, UnlockOptions } from '../types'

/** Where customer service is reached: before buying, after it, and the QR code of the study group. */
export interface ServiceLinks {
  presale_url?: string
  after_url?: string
  qun_url?: string
}

/** What a course's or a class's own page shows above its tabs. */
export interface Summary extends Omit<Offered, 'appointment'>, Listed {
  id: number
  /** 1: the user has booked the live class. */
  live_appointment?: number
  /** The introduction, as markup. */
  content?: string
}

export interface CourseInfo extends Summary {
  title: string
  type: number
  cover_img: string
  /** The first one goes along when the course is shared. */
  banner?: string[]
  price: string
  original_price: string
  /** Which variant of the course is chosen at first. */
  compose_index?: number
}

/** A variant that a course is sold in: a course of its own. */
export type CourseVariant = Variant & Pick<CourseInfo, 'title' | 'type' | 'original_price' | 'buy_status'>

export interface CourseDetails {
  info: CourseInfo
  composes?: CourseVariant[]
  coupons?: Coupon[]
  service_info?: ServiceLinks
}

export interface Curriculum {
  /** Chapters of a question bank, or lessons. */
  lists: CourseChapter[] | LessonNode[]
  info?: { content?: string }
  service_info?: ServiceLinks
  unlock?: UnlockOptions
}

interface ClassInfo extends Summary {
  name: string
  price: string
  /** What is saved against buying the courses one by one, and what those cost. */
  save_price: number | string
  origin_total_price: string
  /** 1: something of it comes by post. */
  order_addr?: number
}

export interface ClassDetails {
  info: ClassInfo
  bind_courses?: ClassCourseItem[]
  coupons?: Coupon[]
  service_info?: ServiceLinks
}
