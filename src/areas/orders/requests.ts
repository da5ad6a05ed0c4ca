import { api, cm, post, quietly, recordIn, type Endpoint, type RequestOptions } from '@/request'
import { isThere } from '@/store/sendOnce'
import type { Prepared } from '@/areas/shop'
import type {
  ClassOrdersReply,
  CourseOrdersReply,
  OrderReply,
  OrdersReply,
  ReturnReply,
  ServiceReply,
  ShopOrder,
  StudiedCourse,
  StudiedPoint,
  StudyReply,
  TrackingReply,
} from './types'

interface Wanted {
  page: number
  keyword?: string
}

/** The newer lists are always sent a keyword, if need be an empty one; the older ones only when there is one. */
const sought = <Given extends Wanted>(wanted: Given) => ({ ...wanted, keyword: wanted.keyword ?? '' })

export const shopOrders = (endpoint: Endpoint, wanted: Wanted & { type: number }) =>
  cm<OrdersReply>(endpoint, endpoint === api.orderIndex ? sought(wanted) : wanted)
export const courseOrders = (wanted: Wanted) => cm<CourseOrdersReply>(api.orderCourse, sought(wanted))
export const classOrders = (wanted: Wanted) => cm<ClassOrdersReply>(api.orderClass_order, sought(wanted))

export const order = (id: number | undefined, options?: RequestOptions) =>
  cm<OrderReply>(api.centerOrderInfo, { id }, options)

/** Cancels, confirms, deletes…: each action has its own endpoint. */
export const changeOrder = (endpoint: Endpoint, id: number) => post(endpoint, { id })

/** Prepares the payment of an unpaid order. Type 3 comes from the points shop, which has its own endpoint. */
export const payOrder = ({ id, type }: Pick<ShopOrder, 'id' | 'type'>) =>
  post<Prepared>(type === 3 ? api.integralOrderPay : api.productOrderPay, { order_id: id })

/** How to reach customer service about a course (type 1) or a class (3). */
export const afterSale = (id: number, type: 1 | 3) => cm<ServiceReply>(api.service_info, { id, type })

/** Asks for a refund, or withdraws the request. */
export const changeRefund = (endpoint: Endpoint, id: number) =>
  post(endpoint, { id }, { showToastSuccess: true })

/** Where the parcel of an order is. `type` 1: the parcel to the buyer, 2: the one with returned goods. */
export const tracking = (id: number | undefined, type: string) =>
  cm<TrackingReply>(api.centerOrderDelivery, { id, type }, quietly)

/** The address for returned goods, and the carriers to choose from. */
export const returnPlace = () => cm<ReturnReply>(api.centerDelivery)
export const askForReturn = (request: object, options?: RequestOptions) =>
  post(api.centerRefundAction, request, options)
export const sendWaybill = (waybill: { id: number | undefined; refund_no: string; refund_code: string }) =>
  post(api.centerRefundNo, waybill)

/** Whether a refund or return of the order has been asked for. */
export const isGivenBack = (id?: number) =>
  isThere(
    () => order(id, quietly),
    ({ info }) => info.status === 5,
  )
export const hasWaybill = (id: number | undefined, refund_no: string) =>
  isThere(
    () => order(id, quietly),
    ({ refund }) => recordIn(refund)?.refund_no === refund_no,
  )

/** What the person studies. `type` 1: courses, 2: articles on exam topics. */
export const studied = (type: 1 | 2, wanted: Wanted) =>
  cm<StudyReply<StudiedCourse | StudiedPoint>>(api.centerStudy, { ...wanted, type })
