import { api, cm } from '@/request'
import type { MaterialArticle, OlderDailyPractice, OlderHomeInfo } from './types'

export const olderHome = () => cm<OlderHomeInfo>(api.index)

export const dailyPractice = () => cm<OlderDailyPractice>(api.everyBasic)

export const material = (page: number, type: number) =>
  cm<{ lists: MaterialArticle[]; total_page: number }>(api.indexMaterial, { page, type })
