import type { CourseRatingReply, OrderRatingReply } from '@/areas/orders/types'
import { get, perWorld, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { soldCourse } from '../courses/catalogue'
import { ordersOf, requiredOrder } from '../shop/orders'
import { lineId } from './shopOrders'

const labels = ['讲解清楚', '考点全面', '物流快', '包装完好'].map((name, index) => ({ id: index + 1, name }))

get('index', 'order/evaluation', (call): OrderRatingReply => {
  const order = requiredOrder(call, 'id')
  return {
    labels,
    lists: order.lines.map(({ cover_img, title, isRated }, index) => ({
      id: lineId(order, index),
      object_img: cover_img,
      object_title: title,
      evaluation_status: isRated ? 1 : 0,
    })),
  }
})

/** An order counts as rated when all of its lines are. */
post('index', 'order/evaluation_action', call => {
  const wanted = Number(call.required('id'))
  const order = ordersOf(call).find(one => one.lines.some((_line, index) => lineId(one, index) === wanted))
  if (order?.status !== 3) throw new Refuse('订单完成后才能评价')
  const line = order.lines.find((_line, index) => lineId(order, index) === wanted)!
  if (line.isRated) throw new Refuse('该商品已评价')
  call.required('content')
  line.isRated = true
  if (order.lines.every(({ isRated }) => isRated)) order.rated = Date.now()
})

/** The courses that somebody has rated, such as "1001 11022". */
const ratedCourses = perWorld(() => new Set(['1001 11016']))
const keyOf = (call: Call, course: number) => `${userOf(call).id} ${course}`
export const hasRated = (call: Call, course: number) => ratedCourses(call.world).has(keyOf(call, course))

/** What somebody studies has a number of its own, by which it is rated. */
const firstStudy = 500_000
export const studyOf = (course: number) => firstStudy + course

function requiredCourse(call: Call) {
  const course = soldCourse(Number(call.required('id')) - firstStudy)
  if (!course) throw new Refuse('课程不存在或已下架')
  return course
}

get('index', 'center/evaluation', (call): CourseRatingReply => {
  const { id, cover_img, title } = requiredCourse(call)
  return { labels, info: { id: studyOf(id), course_img: cover_img, course_title: title } }
})

post('index', 'center/evaluation_submit', call => {
  const { id } = requiredCourse(call)
  if (hasRated(call, id)) throw new Refuse('该课程已评价')
  call.required('content')
  ratedCourses(call.world).add(keyOf(call, id))
})
