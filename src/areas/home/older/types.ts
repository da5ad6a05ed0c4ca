import type { MaterialCategory } from '@/areas/daily'
import type { StudiedGoods } from '@/areas/shop'

/** What the older home page shows for the chosen subject. */
export interface OlderHomeInfo {
  basic?: StudyRecord
  banner?: OlderBanner[]
  mails: string[]
  vip?: QuestionBank
  courses: StudiedGoods[]
  goods: StudiedGoods[]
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
  every_num?: number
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
