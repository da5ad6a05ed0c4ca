import { api, cm, post, type Endpoint, type RequestOptions } from '@/request'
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

type Id = number | string | undefined

/** What a list is asked for. */
interface Wanted {
  page: number
  keyword?: string
}

export const shopOrders = (endpoint: Endpoint, wanted: Wanted & { type: number }) =>
  cm<OrdersReply>(endpoint, wanted)
export const courseOrders = (wanted: Wanted) => cm<CourseOrdersReply>(api.orderCourse, wanted)
export const classOrders = (wanted: Wanted) => cm<ClassOrdersReply>(api.orderClass_order, wanted)

export const order = (id: Id, options?: RequestOptions) =>
  cm<OrderReply>(api.centerOrderInfo, { id }, options)

/** Whatever is done with an order by a tap: each thing has an endpoint of its own. */
export const changeOrder = (endpoint: Endpoint, id: number) => post(endpoint, { id })

/** Prepares the payment of an order that waits for it. What was bought for points is paid in its own shop. */
export const payOrder = ({ id, type }: Pick<ShopOrder, 'id' | 'type'>) =>
  post<Prepared>(Number(type) === 3 ? api.integralOrderPay : api.productOrderPay, { order_id: id })

/** 1: a course, 3: a class. */
export const afterSale = (id: number, type: 1 | 3) => cm<ServiceReply>(api.service_info, { id, type })

/** Asks for a refund, or withdraws that. What the service says to it is shown. */
export const changeRefund = (endpoint: Endpoint, id: number) =>
  post(endpoint, { id }, { showToastSuccess: true })

/** Where the parcel of an order is: 1 on its way to the buyer, 2 on its way back. */
export const tracking = (id: Id, type: Id) =>
  cm<TrackingReply>(api.centerOrderDelivery, { id, type }, { showToast: false })

/** Where returned goods go, and who can carry them. */
export const returnPlace = () => cm<ReturnReply>(api.centerDelivery)
export const askForReturn = (request: object, options?: RequestOptions) =>
  post(api.centerRefundAction, request, options)
export const sendWaybill = (waybill: { id: Id; refund_no: string; refund_code: string }) =>
  post(api.centerRefundNo, waybill)

/** Whether an order is on its way back, or its money is. */
export const isGivenBack = (id: Id) =>
  isThere(
    () => order(id, { showToast: false }),
    ({ info }) => Number(info.status) === 5,
  )
export const hasWaybill = (id: Id, refund_no: string) =>
  isThere(
    () => order(id, { showToast: false }),
    ({ refund }) => refund !== undefined && 'refund_no' in refund && refund.refund_no === refund_no,
  )

/** What somebody studies: 1 courses, 2 articles on single points. */
export const studied = (type: 1 | 2, wanted: Wanted) =>
  cm<StudyReply<StudiedCourse | StudiedPoint>>(api.centerStudy, { ...wanted, type })
