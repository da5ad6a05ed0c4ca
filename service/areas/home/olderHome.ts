import type { MaterialArticle } from '@/areas/daily/free/types'
import type { OlderBanner, OlderHomeInfo, ShopRow } from '@/areas/home/older/types'
import { get, paged, type Call } from '../../core'
import { accountOfToken } from '../account/accounts'
import { catalogueOf, type CatalogueCourse } from '../courses/catalogue'
import { daysOf } from '../daily/checkIns'
import { subjectOf } from '../account/subjects'
import { today } from '../daily/daily'
import { subjects } from '../account/subjectTree'
import { courses } from '../courses/banks'
import { saleOf } from '../courses/facts'
import { notices } from './notices'
import { buyStatus } from '../shop/ownership'
import { productRow } from '../shop/products'
import { figuresOf } from '../question/records'

const banners: OlderBanner[] = [
  { type: 1, image: '/service/media/banner-1.png', applet_url: '/pages1/modeltest/modeltest' },
  { type: 2, image: '/service/media/advert-bottom.png', applet_url: '/pages/group/group' },
  { type: 1, image: '/service/media/banner-3.png', applet_url: '/pages1/free/free' },
  { type: 3, image: '/service/media/advert-wide.png' },
]

/** How much of each is sold already, in per cent. */
const soldOut = new Map([
  [501, 35],
  [502, 0],
  [503, 78],
])

const goods = (): ShopRow[] =>
  [...soldOut].map(([id, sold]) => {
    const { type, ...row } = productRow(id)
    return { ...row, sham_num: sold, sham_rate: sold, buy_num: 100 - sold }
  })

function courseRow(call: Call, course: CatalogueCourse): ShopRow {
  const { id, title, type, temp_type, index, cover_img } = course
  const { price, original_price } = saleOf(course)
  return {
    id,
    title,
    cover_img,
    type,
    temp_type,
    badge_type: index % 3,
    buy_status: buyStatus(call, 'course', id),
    label: ['名师精讲', '随到随学'],
    price,
    original_price,
    sham_num: index % 2,
    sham_rate: 62,
    buy_num: 38,
    study_num: 6,
    study_rate: 25,
    exercise_num: 42,
    exercise_rate: 35,
    exam_num: 120,
    done_num: 18,
    done_rate: 15,
    ebook_num: 12,
    ebook_page: 236,
  }
}

/** For sale and bought, of every kind. */
const shownCourses = [0, 1, 2, 12, 16, 20, 24, 14, 15, 17]

get('index', 'index/index', (call): OlderHomeInfo => {
  const figures = figuresOf(call.world, accountOfToken(call.world, call.token)?.id ?? 0)
  const subject = subjects.find(({ id }) => id === subjectOf(call))!
  const bank = courses.find(({ subject_id }) => subject_id === subject.id)!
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
      exam_num: bank.chapters.reduce((sum, { exam_num }) => sum + exam_num, 0),
      done_num: figures.total_done_num,
    },
    courses: shownCourses.map(index => courseRow(call, catalogueOf(call)[index]!)),
    goods: goods(),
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

const topics = ['无菌技术操作原则', '静脉输液的常见反应', '心电图各波的意义', '急性左心衰竭的抢救']

get('index', 'index/material', call => {
  const all = Array.from({ length: materialOf[call.number('type')] ?? 0 }, (_, index): MaterialArticle => ({
    id: call.number('type') * 100 + index + 1,
    title: `${topics[index % topics.length]}（${index + 1}）`,
    badge_type: index % 3,
    label: index % 2 ? '必考' : '',
    read_num: 1200 + index * 37,
  }))
  const { rows: lists, total_page } = paged(call, all)
  return { lists, total_page }
})
