import type { Review, ReviewsReply } from '@/areas/shop/types'
import { get, paged, type Call } from '../../core'

/** Whatever is bought, its buyers say the same of it. */
const said: [nickname: string, unit_school: string, content: string][] = [
  ['小雨护士', '市立医院', '考点很全，夜班间隙翻一翻就能记住几条。'],
  ['Lynn', '', '物流快，印刷清楚。'],
  [
    '准备上岸的阿珍',
    '医学院附属第一医院心血管内科重症监护室',
    '讲得细，题目和真题很像，错题本帮了大忙。第二遍刷完心里有底了。',
  ],
  ['柠檬不酸', '卫生职业学院', '适合零基础，跟着顺序学就行。'],
  ['夜班一枝花', '人民医院', '解析比课本好懂。'],
  ['木木', '', '已经推荐给同科室的同事了。'],
  ['今年必过', '中心医院', '客服老师回复很及时，耐心解答了我的问题。'],
  ['护士小王', '妇幼保健院', '内容更新快，新大纲的考点都有。'],
  ['一颗星', '', '价格合适，性价比高。'],
  ['努力的安安', '中医药大学', '背诵口诀很实用，记得牢。'],
  ['老林', '乡镇卫生院', '五十岁了还在考，字大一点就更好了 <3'],
]

export const reviews = said.map(([nickname, unit_school, content], index): Review => {
  const avatar = index % 3 ? `/service/media/avatar-${(index % 6) + 1}.png` : ''
  return { id: index + 1, avatar, nickname, unit_school, content }
})

export const reviewTags = [
  { label_name: '考点全面', num: 9 },
  { label_name: '讲解清楚', num: 6 },
  { label_name: '物流快', num: 2 },
]

function page(call: Call): ReviewsReply {
  const { rows, total_page } = paged(call, reviews)
  return { labels: reviewTags, lists: rows, total_page }
}
get('index', 'talk/evaluation', page)
get('index', 'talk/goods_evaluation', page)
