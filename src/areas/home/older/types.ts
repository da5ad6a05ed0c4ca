import type { MaterialCategory } from '@/areas/daily'

/** What the older home page shows for the chosen subject. */
export interface OlderHomeInfo {
  basic?: StudyRecord
  banner: OlderBanner[] | null
  mails: string[]
  vip?: QuestionBank
  courses: ShopRow[]
  goods: ShopRow[]
  categories: MaterialCategory[] | null
}

/** The chosen subject, and what the user has done for it. */
export interface StudyRecord {
  title: string
  /** Days of study. */
  day_num: number
  correct_rate: number
  done_num: number
  /** How many people take part in today's questions. */
  every_num?: number | string
}

export interface OlderBanner {
  /** 1: the carousel at the top; anything else: the strip further down. */
  type: number
  image: string
  applet_url?: string
}

export interface QuestionBank {
  id: number
  cover_img: string
  title: string
  buy_status: number
  exam_num?: number
  done_num?: number
  /** 1: its chapters are a plain list. */
  temp_type: number
}

export interface ShopRow {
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
