import type { Query, QueryInput, Route } from '@/phone/pages'
import { api } from '@/request'
import type { AddOn } from '../types'
import type { Sale } from './useGoods'

/** What the goods pages differ in. */
export interface GoodsPage extends Sale {
  checkout: Route
  /** What the checkout is told of the page's own query, beside the advertisement. */
  handsOn: readonly ('payType' | 'sce')[]
  /** Of the checkout. Where an iPhone pays with coins, the buyer needs no account. */
  ways: 'fixed' | 'offered'
  /** The buyer may be anybody there, whatever pays it. */
  forAnybody?: boolean
  /** What the `labels` of the reply tell: what buyers say, who are heard then, or what the goods are like. */
  labels: 'reviews' | 'goods'
  /** Coupons can be had for it. */
  hasCoupons?: boolean
  /** iPhones aren't told its price before it is ordered, nor how many have bought it. */
  isDiscreet?: boolean
  /** Only those who have really bought it are counted. */
  countsSales?: boolean
  /** The list price is told of combinations only. */
  hidesOriginal?: boolean
  /** Who has opened it from something free is shown no price to pay. */
  isFree?: boolean
  /** What the bar says otherwise. */
  says?: { sum: string; buy: string }
  /** Where something that can go along is looked at by itself: on a page of the same kind as this one. */
  addOnPage(addOn: AddOn): [Route, QueryInput]
  /** What "客服" opens, and whether it stands in the bar. */
  asks: 'teacher' | 'links'
  asksInBar?: boolean
  /** The same page on the web site, for links that are passed on. */
  sharedAs: string
}

const older = {
  startsTicked: true,
  addOnsAtOnce: true,
  startsChosen: true,
  ways: 'fixed',
  labels: 'reviews',
  asks: 'teacher',
  addOnPage: ({ course_id, goods_id }: AddOn): [Route, QueryInput] => [
    'pages1/index/goodsDetail/goodsDetail',
    course_id ? { id: course_id, type: 1 } : { id: goods_id, type: 2 },
  ],
} as const

const newer = {
  pricedBy: 'variant',
  ways: 'offered',
  labels: 'goods',
  hasCoupons: true,
  isDiscreet: true,
  says: { sum: '合计：', buy: '购买' },
  addOnPage({ course_id, goods_id, classes_id }: AddOn): [Route, QueryInput] {
    if (course_id) return ['pages3/virtualGoods/virtualGoods', { id: course_id }]
    if (classes_id) return ['pages3/courseDetail/courseDetail', { id: classes_id }]
    return ['pages3/productGoods/productGoods', { id: goods_id }]
  },
} as const

const asCourse = 'pages/course_purchase/course'
const asProduct = 'pages/goods/detail'

/** The older pages sell both, as their query says. */
const olderPage =
  (sharedAs: string) =>
  ({ type, free = '0' }: Query): GoodsPage => ({
    ...older,
    ...(Number(type) === 1
      ? {
          sells: 'course',
          info: api.courseInfo,
          bundle: api.courseBinding,
          checkout: 'pages1/index/goodsDetail/payment',
          handsOn: ['payType'],
        }
      : {
          sells: 'product',
          info: api.productInfo,
          bundle: api.productBinding,
          checkout: 'pages1/index/goodsDetail/order',
          handsOn: [],
          forAnybody: true,
        }),
    isFree: free !== '0',
    sharedAs,
  })

export const goodsPages = {
  olderGoods: olderPage(asCourse),
  olderProduct: olderPage(asProduct),
  course: () => ({
    ...newer,
    sells: 'course',
    info: api.thirdCourseInfo,
    bundle: api.thirdCourseBinding,
    checkout: 'pages3/virtualGoods/payment',
    handsOn: ['payType'],
    countsSales: true,
    asks: 'teacher',
    asksInBar: true,
    sharedAs: asCourse,
  }),
  product: () => ({
    ...newer,
    sells: 'product',
    info: api.thirdProductInfo,
    bundle: api.thirdProductBinding,
    noVersion: 0,
    checkout: 'pages3/productGoods/payment',
    handsOn: ['payType', 'sce'],
    hidesOriginal: true,
    asks: 'links',
    sharedAs: asProduct,
  }),
} satisfies Record<string, (query: Query) => GoodsPage>

export type GoodsPageName = keyof typeof goodsPages
