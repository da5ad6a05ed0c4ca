import type {
  ClassOrder,
  ClassOrdersReply,
  CourseOrder,
  CourseOrderItem,
  CourseOrdersReply,
  ServiceReply,
} from '@/areas/orders/types'
import { yuan } from '@/utils/money'
import { Done, get, paged, post, Refuse, type Call } from '../../core'
import { soldCourse } from '../courses/catalogue'
import { lessonOf } from '../lessons/courses'
import { serviceLinks } from '../support/support'
import type { Order, OrderLine } from '../shop/order'
import { ordersOf, requiredOrder } from '../shop/orders'
import { awaitOtherSide } from './otherSide'
import { isSought } from './shopOrders'

const day = 86_400_000

/** A refund can be asked for within a day. */
const refundable = ({ refund_status, created }: Order) => ({
  refund_status,
  can_status: Date.now() - created < day ? 1 : 0,
  verify_reason: refund_status === 3 ? '课程已学习超过10%，不符合退款条件' : '',
})

/** An ordered lesson opens the course that it belongs to. */
function item({ kind, id, title, cover_img }: OrderLine): CourseOrderItem {
  const course_id = kind === 'lesson' ? lessonOf(id)!.course_id : id
  const course = kind === 'course' ? soldCourse(id) : undefined
  const isNewer = (course?.index ?? 1) % 2 === 0 ? 1 : 0
  return {
    course_id,
    course_img: cover_img,
    course_title: title,
    course_type: kind === 'lesson' ? 3 : course?.type,
    temp_type: course?.temp_type,
    effective_day: '有效期365天',
    v3_is: isNewer,
    show_v3_status: isNewer,
  }
}

const isPaid = ({ status }: Order) => status === 3

function courseOrder(order: Order): CourseOrder {
  const { id, order_no, lines, due } = order
  const items = lines.map(item)
  const main_course_id = items[0]!.course_id
  return { id, order_no, main_course_id, items, pay_amount: yuan(due), ...refundable(order) }
}

const found = (call: Call, isWanted: (order: Order) => boolean) =>
  paged(
    call,
    ordersOf(call).filter(order => isPaid(order) && isWanted(order) && isSought(call, order)),
  )

get('index', 'order/course', (call): CourseOrdersReply => {
  const { rows, more } = found(call, ({ kind }) => ['course', 'lesson', 'paper'].includes(kind))
  return { lists: rows.map(courseOrder), more }
})

function classOrder(order: Order): ClassOrder {
  const { id: class_id, title: name, cover_img } = order.lines[0]!
  return {
    id: order.id,
    order_no: order.order_no,
    ...{ name, cover_img, class_id },
    v3_is: class_id % 2 === 0 ? 1 : 0,
    pay_status: order.refund_status === 2 ? 2 : 1,
    ...refundable(order),
  }
}

get('index', 'order/class_order', (call): ClassOrdersReply => {
  const { rows, more } = found(call, ({ kind }) => kind === 'class')
  return { list: rows.map(classOrder), more }
})

get('third', 'index/service_info', (call): ServiceReply => ({ service_info: serviceLinks(call) }))

function askForRefund(call: Call) {
  const order = requiredOrder(call, 'id')
  if (order.refund_status === 1) throw new Refuse('退款申请已提交，请勿重复提交')
  if (!isPaid(order) || order.refund_status === 2) throw new Refuse('该订单不能申请退款')
  if (!refundable(order).can_status) throw new Refuse('该商品已超过24小时，不可申请退款')
  order.refund_status = 1
  awaitOtherSide(call.world, order)
  return new Done('提交成功，请等待审核')
}

function withdraw(call: Call) {
  const order = requiredOrder(call, 'id')
  if (order.refund_status !== 1) throw new Refuse('该订单没有退款申请')
  order.refund_status = 0
  awaitOtherSide(call.world, order)
  return new Done('取消成功')
}

for (const kind of ['course', 'class']) {
  post('index', `order/${kind}_refund`, askForRefund)
  post('index', `order/${kind}_cancel_refund`, withdraw)
}
