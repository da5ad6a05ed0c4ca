import type { Query, QueryInput, Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import type { AddOn } from '../types'

/** How one of the goods pages sells, and where it leads. */
export interface GoodsPage {
  sells: 'course' | 'product'
  info: Endpoint
  bundle: Endpoint
  checkout: Route
  /** What the checkout is told of the page's own query, beside the advertisement. */
  handsOn: readonly ('payType' | 'sce')[]
  /**
   * The older pages: what can go along does so until the person says otherwise, buyers are heard, and the bar keeps to
   * the goods' own price whichever variant is chosen.
   */
  isOlder?: boolean
  /**
   * The first of them all: nobody orders a version that they haven't chosen, a combination has its own price, and
   * where a version brings no add-ons, those of the goods stay.
   */
  isFirst?: boolean
  /** What "客服" opens, and whether it stands in the bar. */
  asks: 'teacher' | 'links'
  asksInBar?: boolean
  /** The same page on the web site, for links that are passed on. */
  sharedAs: string
}

const asCourse = 'pages/course_purchase/course'
const asProduct = 'pages/goods/detail'

/** The older pages sell both, as their query says. */
const older =
  (sharedAs: string) =>
  ({ type }: Query): GoodsPage =>
    Number(type) === 1
      ? {
          sells: 'course',
          info: api.courseInfo,
          bundle: api.courseBinding,
          checkout: 'pages1/index/goodsDetail/payment',
          handsOn: ['payType'],
          isOlder: true,
          asks: 'teacher',
          sharedAs,
        }
      : {
          sells: 'product',
          info: api.productInfo,
          bundle: api.productBinding,
          checkout: 'pages1/index/goodsDetail/order',
          handsOn: [],
          isOlder: true,
          asks: 'teacher',
          sharedAs,
        }

export const goodsPages = {
  olderGoods: older(asCourse),
  olderProduct: older(asProduct),
  course: () => ({
    sells: 'course',
    info: api.thirdCourseInfo,
    bundle: api.thirdCourseBinding,
    checkout: 'pages3/virtualGoods/payment',
    handsOn: ['payType'],
    asks: 'teacher',
    asksInBar: true,
    sharedAs: asCourse,
  }),
  product: () => ({
    sells: 'product',
    info: api.thirdProductInfo,
    bundle: api.thirdProductBinding,
    checkout: 'pages3/productGoods/payment',
    handsOn: ['payType', 'sce'],
    asks: 'links',
    sharedAs: asProduct,
  }),
} satisfies Record<string, (query: Query) => GoodsPage>

export type GoodsPageName = keyof typeof goodsPages

/** Where something that can be ordered along is looked at by itself: on a page of the same kind as this one. */
export function addOnPage(
  { course_id, goods_id, classes_id }: AddOn,
  isOlder?: boolean,
): [Route, QueryInput] {
  const olderPage = 'pages1/index/goodsDetail/goodsDetail'
  if (isOlder) return [olderPage, course_id ? { id: course_id, type: 1 } : { id: goods_id, type: 2 }]
  if (course_id) return ['pages3/virtualGoods/virtualGoods', { id: course_id }]
  if (classes_id) return ['pages3/courseDetail/courseDetail', { id: classes_id }]
  return ['pages3/productGoods/productGoods', { id: goods_id }]
}
