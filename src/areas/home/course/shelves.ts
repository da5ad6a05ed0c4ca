import type { RecommendedGoods } from './types'

/** The shelves of the recommended goods. The first one holds goods of all kinds, which bring their own `type`. */
export const shelves: { name: string; holds?: keyof RecommendedGoods; type?: number }[] = [
  { name: '热门' },
  { name: '题库', holds: 'exams', type: 1 },
  { name: '视频', holds: 'videos', type: 2 },
  { name: '书籍', holds: 'books', type: 3 },
  { name: '试卷', holds: 'papers', type: 4 },
]
