/*
 * Puts single lessons on sale and turns two requests into orders: one buys the lesson that is
 * named, the other every lesson of a course that is still locked. Both end in sell, which makes
 * one line per lesson at a fixed price and hands the lines to order.
 */
import type { Prepared } from '@/areas/shop'
import { hundredths } from '@/utils/money'
import { post, Refuse, type Call } from '../../core'
import { order } from '../shop/payment'
import { sells } from '../shop/sold'
import { lessonOf, videoCourse, type Lesson } from './courses'
import { lockedLessons, prices } from './offer'
import { isOpen } from './study'

/** A lesson has the picture of its course. */
const coverOf = ({ course_id }: Lesson) => videoCourse(course_id)!.cover_img

sells('lesson', {
  find(_call, id) {
    const lesson = lessonOf(id)
    const price = prices.single.toFixed(2)
    return lesson && { id, title: lesson.name, cover_img: coverOf(lesson), price, original_price: price }
  },
  has: (call, id) => isOpen(call, lessonOf(id)!),
})

/** Sells lessons at the service's own prices. A price in the request isn't trusted. */
function sell(call: Call, lessons: Lesson[], each: number): Prepared {
  // Happens when remaining_action finds no locked lesson, so an order without lines is never made.
  if (!lessons.length) throw new Refuse('您已拥有该课程')
  const price = hundredths(each)
  const lines = lessons.map(lesson => {
    const { id, name: title } = lesson
    return { kind: 'lesson' as const, id, title, cover_img: coverOf(lesson), price, num: 1 }
  })
  return order(call, { lines }, { withCoins: call.number('pay_type') === 2 })
}

function requiredCourse(call: Call) {
  const course = videoCourse(Number(call.required('id')))
  if (!course?.isSoldByLesson) throw new Refuse('该课程不支持单节购买')
  return course
}

post('index', 'course/single_action', call => {
  const lesson = lessonOf(Number(call.required('chapter_id')))
  // The course must be sold by lesson and must be the one the lesson belongs to, so naming another
  // course doesn't help.
  if (!lesson || lesson.course_id !== requiredCourse(call).id) throw new Refuse('课程不存在或已下架')
  return sell(call, [lesson], prices.single)
})

// With five locked lessons this comes to 5 × 6.90 = 34.50 yuan.
post('index', 'course/remaining_action', call =>
  sell(call, lockedLessons(call, requiredCourse(call)), prices.together),
)
