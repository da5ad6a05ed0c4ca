import { api, cm } from '@/request'
import { showWork } from '@/ui/atWork'
import type { ArticlesReply, NewsCategory } from './types'

export const newsCategories = () => cm<{ list: NewsCategory[] }>(api.informationCategory)

/** The sign leaves the page in reach, so that another category can be chosen meanwhile. */
export const articles = (cate_id: number, page: number) =>
  showWork(cm<ArticlesReply>(api.informationList, { page, limit: 15, cate_id }), '加载中...')
