import type { Query, QueryInput, Route } from '@/phone/pages'
import { api } from '@/request'
import type { AddOn } from '../types'
import type { Sale } from './useGoods'

/** What differs between the goods pages. */
export interface GoodsPage extends Sale {
  checkout: Route
  /** Fields of the page's query that are passed on to the checkout. */
  handsOn: readonly ('payType' | 'sce')[]
  /** As in `checkouts`: decides whether an iPhone pays with coins. Then the buyer needs no account. */
  ways: 'fixed' | 'offered'
  /** Nobody has to sign in before the checkout. */
  forAnybody?: boolean
  /** What the reply's `labels` are: frequent statements in reviews, which are shown then, or texts about the goods. */
  labels: 'reviews' | 'goods'
  /** Shows coupons to claim. */
  hasCoupons?: boolean
  /** Hides the price and the sales on iPhones. */
  isDiscreet?: boolean
  /** Shows the real sales only, without `virtual_sale_num`. */
  countsSales?: boolean
  /** Shows the list price of combinations only. */
  hidesOriginal?: boolean
  /** Hides the price when the page was opened from something free. */
  isFree?: boolean
  /** The texts of the bar, where they differ. */
  says?: { sum: string; buy: string }
  /** The page of an add-on. */
  addOnPage(addOn: AddOn): [Route, QueryInput]
  /** What "客服" opens, and whether it stands in the bar. */
  asks: 'teacher' | 'links'
  asksInBar?: boolean
  /** The page on the web site that shared links open. */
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
    ...(type === '1'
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
