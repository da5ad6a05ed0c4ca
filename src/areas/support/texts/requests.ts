import { api, cm, orAsGuest, quietly } from '@/request'
import type { ArticleText, NoticesReply, NoticeText, RecommendedArticle } from './types'

/** Guests may read the notices, too. */
const asAnybody = { GoLogin202: true }

export const notices = (page: number) =>
  orAsGuest(() => cm<NoticesReply>(api.noticeGet_list, { page }, asAnybody))

export const notice = (id?: string) =>
  orAsGuest(() => cm<{ info: NoticeText }>(api.noticeInfo, { id }, asAnybody))

/** `type` 1: the user agreement, 2: the privacy policy. */
export const agreement = (type?: string) => cm<{ value?: string | null } | null>(api.centerAbout, { type })

export const article = (id: string) => cm<{ info: ArticleText }>(api.informationInfo, { id })

export const recommendations = (cate_id: string) =>
  cm<{ list: RecommendedArticle[] }>(api.informationRecommend_list, { cate_id }, quietly)
