import type { Notice } from '@/areas/support'
import { api, cm, quietly } from '@/request'
import type { DailyPractice, HomeReply, HomeStatistics } from './types'

export const home = () => cm<HomeReply>(api.thirdIndex)

/** They are asked for anew whenever somebody is back. */
export const statistics = () => cm<{ statistics: HomeStatistics }>(api.indexStatistics, {}, quietly)

/** Guests may read the notices, so an ended session doesn't open the login page here. */
export const notices = () =>
  cm<{ lists?: Notice[] }>(api.noticeGet_list, { page: 1 }, { ...quietly, GoLogin202: true })

export const dailyPractice = () => cm<DailyPractice>(api.thirdEveryBasic)
