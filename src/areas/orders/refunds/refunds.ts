import { api, type Endpoint } from '@/request'
import type { ClassOrder, CourseOrder } from '../types'

/** The texts and the button of each `refund_status` of a course or class. */
export const refundStates: readonly { name: string; hint?: string; asks?: string; withdraws?: string }[] = [
  { name: '已支付', hint: '购买后24小时内未使用可', asks: '申请退款' },
  { name: '退款申请中', withdraws: '取消退款' },
  { name: '已退款' },
  { name: '已拒绝退款', asks: '重新申请退款' },
]

/** Courses and classes: the endpoints for their refunds. */
export interface RefundKind<Order> {
  refund: Endpoint
  withdraw: Endpoint
  /** The toast after a refund was withdrawn, in place of the service's own. */
  withdrawn?: string
  /** The parameters of `afterSale`. */
  bought(order: Order): [id: number, type: 1 | 3]
}

export const courseRefunds: RefundKind<CourseOrder> = {
  refund: api.orderCourse_refund,
  withdraw: api.course_cancel_refund,
  withdrawn: '取消成功',
  bought: ({ main_course_id }) => [main_course_id, 1],
}
export const classRefunds: RefundKind<ClassOrder> = {
  refund: api.orderClass_refund,
  withdraw: api.class_cancel_refund,
  bought: ({ class_id }) => [class_id, 3],
}
