import { api, cm } from '@/request'
import type { ArticlePage, NewsCategory } from './types'

export const newsCategories = () => cm<{ list: NewsCategory[] }>(api.informationCategory)

export const articles = (cate_id: number, page: number) =>
  cm<ArticlePage>(
    api.informationList,
    { page, limit: 15, cate_id },
    { showLoading: true, loadingTitle: '加载中...' },
  )
