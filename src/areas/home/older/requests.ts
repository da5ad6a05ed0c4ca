import { api, cm } from '@/request'
import type { MaterialArticle, OlderHomeInfo } from './types'

export const olderHome = () => cm<OlderHomeInfo>(api.index)

export const material = (page: number, type: number) =>
  cm<{ lists: MaterialArticle[]; total_page: number }>(api.indexMaterial, { page, type })
