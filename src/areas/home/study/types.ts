import type { HeldCourseRow } from '@/areas/courses'

export interface StudyCoursePage {
  list?: HeldCourseRow[]
  more?: number
}

/** An advertisement for something in the shop. */
export interface StudyGoodsAd {
  id: number
  title: string
  subtitle: string
  icon: string
  /** 1: course goods. */
  type: number
  goods_id: number
  /** The scene that the goods page is opened from. */
  sce?: string
}
