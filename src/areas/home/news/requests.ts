import { showLoading } from '@/phone/overlays'
import { api, cm } from '@/request'
import type { ArticlePage, NewsCategory } from './types'

export const newsCategories = () => cm<{ list: NewsCategory[] }>(api.informationCategory)

/** The indicator doesn't cover the page, so that another category can be chosen meanwhile. */
export function articles(cate_id: number, page: number) {
  showLoading('加载中...', false)
  return cm<ArticlePage>(api.informationList, { page, limit: 15, cate_id })
}
