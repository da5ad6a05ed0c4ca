import type { NewsArticle, ArticlesReply, NewsCategory } from '@/areas/home/news/types'
import type { ArticleText, RecommendedArticle } from '@/areas/support/texts/types'
import { timeFormat } from '@/utils/dates'
import { get, paged, Refuse, type Call } from '../../core'
import { news } from '../../data/news'

const categories: NewsCategory[] = [
  { id: 0, name: '推荐' },
  { id: 1, name: '考试动态' },
  { id: 2, name: '备考经验' },
  { id: 3, name: '行业新闻' },
  { id: 4, name: '政策解读' },
]

const day = 86_400

function articlesOf(category: number): NewsArticle[] {
  const now = Date.now() / 1000
  return (news[category] ?? []).map(([title, subtitle], index) => ({
    id: category * 100 + index + 1,
    title,
    subtitle,
    cover_img: `/service/media/article-${(index % 5) + 1}.png`,
    publish_time: timeFormat(now - index * day, 'MM/dd'),
    publish_date: timeFormat(now - index * day, 'yyyy-MM-dd'),
    hits: 4200 - index * 173,
    top: category === 0 && index < 7 ? 1 : 0,
  }))
}

get('index', 'information/category', () => ({ list: categories }))
get('index', 'information/list', (call): ArticlesReply => {
  const { rows, more } = paged(call, articlesOf(call.number('cate_id')), 15)
  return { list: rows, more }
})

/** Where the banners below some articles lead: to a page of the app, or to a web page. */
const banners: Record<number, (call: Call) => string> = {
  1: () => '/pages3/couponList/couponList?from=news',
  2: call => call.address('customer-service'),
}

get('index', 'information/info', (call): { info: ArticleText } => {
  const id = call.number('id')
  const category = Math.floor(id / 100)
  const article = articlesOf(category).find(one => one.id === id)
  if (!article) throw new Refuse('资讯不存在或已删除')
  const [, subtitle, ...paragraphs] = news[category]![(id % 100) - 1]!
  const { title, publish_date: publish_time, hits, cover_img } = article
  return {
    info: {
      ...{ title, publish_time, hits, cover_img },
      from: id % 3 ? 'Quillon教育编辑部' : '',
      content: [subtitle, ...paragraphs]
        .map(text => (/^<(ol|table)/.test(text) ? text : `<p>${text}</p>`))
        .join(''),
      advert_image: id in banners ? '/service/media/advert-bottom.png' : '',
      advert_url: banners[id]?.(call) ?? '',
    },
  }
})

get('index', 'information/recommend_list', (call): { list: RecommendedArticle[] } => ({
  list: articlesOf(call.number('cate_id'))
    .slice(-3)
    .map(({ id, title, publish_date: create_time, hits, cover_img }) => ({
      ...{ id, title, create_time, hits, cover_img },
    })),
}))
