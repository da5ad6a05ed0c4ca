import type { MaterialArticle } from '@/areas/daily/free/types'
import type { OlderBanner, OlderHomeInfo } from '@/areas/home/older/types'
import { get, paged } from '../../core'
import { articleTitles } from '../../data/articles'
import { accountOfToken } from '../account/accounts'
import { catalogueOf } from '../courses/catalogue'
import { daysOf } from '../daily/checkIns'
import { subjectOf } from '../account/subjects'
import { today } from '../daily/daily'
import { courses } from '../courses/banks'
import { progressOf } from '../courses/progress'
import { studiedCourse } from '../courses/studied'
import { notices } from './notices'
import { buyStatus } from '../shop/ownership'
import { scarceGoods } from '../shop/products'
import { figuresOf } from '../question/records'

const banners: OlderBanner[] = [
  { type: 1, image: '/service/media/banner-1.png', applet_url: '/pages1/modeltest/modeltest' },
  { type: 2, image: '/service/media/advert-bottom.png', applet_url: '/pages/group/group' },
  { type: 1, image: '/service/media/banner-3.png', applet_url: '/pages1/free/free' },
  { type: 3, image: '/service/media/advert-wide.png' },
]

/** Places in the catalogue: courses of every kind, some bought and some for sale. */
const shownCourses = [0, 1, 2, 12, 16, 20, 24, 14, 15, 17]

get('index', 'index/index', (call): OlderHomeInfo => {
  const figures = figuresOf(call.world, accountOfToken(call.world, call.token)?.id ?? 0)
  const subject = subjectOf(call)
  const bank = courses.find(({ subject_id }) => subject_id === subject.id)!
  const { exam_num, exercise_num } = progressOf(call, bank)
  return {
    basic: {
      title: subject.title,
      day_num: daysOf(call).size,
      correct_rate: figures.total_correct_rate,
      done_num: figures.total_done_num,
      every_num: 3208 + (daysOf(call).has(today()) ? 1 : 0),
    },
    banner: banners,
    mails: notices.map(({ title }) => title),
    vip: {
      id: bank.id,
      cover_img: '/service/media/cover-1.png',
      title: bank.title,
      buy_status: buyStatus(call, 'course', bank.id),
      temp_type: bank.isPlain ? 1 : 2,
      exam_num,
      done_num: exercise_num,
    },
    courses: shownCourses.map(index => studiedCourse(call, catalogueOf(call)[index]!)),
    goods: scarceGoods(),
    categories: [
      { id: 1, name: '基础护理' },
      { id: 2, name: '内科护理' },
      { id: 3, name: '高频考点' },
      { id: 4, name: '考试政策' },
    ],
  }
})

/** How many articles a category has: three pages, two, a few, none. */
const materialOf: Record<number, number> = { 1: 24, 2: 12, 3: 4, 4: 0 }
get('index', 'material/category', () => ({
  lists: [
    { id: 2, name: '内科护理' },
    { id: 3, name: '高频考点' },
  ],
}))

export const articlesOn = (category: number) =>
  Array.from({ length: materialOf[category] ?? 0 }, (_, index): MaterialArticle => ({
    id: category * 100 + index + 1,
    title: articleTitles[((category - 1) * 12 + index) % articleTitles.length]!,
    badge_type: index % 3,
    label: index % 2 ? '必考' : '',
    read_num: 1200 + index * 37,
  }))

/** The articles of all categories. */
export const articles = () => Object.keys(materialOf).flatMap(category => articlesOn(Number(category)))

get('index', 'index/material', call => {
  const { rows: lists, total_page } = paged(call, articlesOn(call.number('type')))
  return { lists, total_page }
})
