import type { AdvertItem } from '@/areas/account'
import type { HeldClassRow } from '@/areas/courses'
import { api, cm, quietly } from '@/request'
import type { StudyCoursePage, StudyGoodsAd } from './types'

/** The three lists of courses. */
const courseLists = {
  videos: api.studyVideo_courses,
  banks: api.studyExam_courses,
  lessons: api.studyChapters,
}

export const studyCourses = (list: keyof typeof courseLists, page: number) =>
  cm<StudyCoursePage>(courseLists[list], { page, limit: 10, class: 1 })

export const memberClasses = () => cm<{ list?: HeldClassRow[] } | null>(api.studyMember_classes)

export const goodsAdverts = () =>
  cm<{ list?: StudyGoodsAd[] } | null>(api.advertisementStudy_advert, {}, quietly)

export const bottomAdverts = () =>
  cm<{ list?: AdvertItem[] } | null>(api.advertisementAdvert, { from: 2 }, quietly)

/** The guide to the chats was read. */
export const guideRead = () => cm(api.indexGet_conf, { im_guide: 1 }, quietly)
