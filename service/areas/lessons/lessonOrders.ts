import type { Prepared } from '@/areas/shop'
import { hundredths } from '@/utils/money'
import { post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { place, settle } from '../shop/orders'
import { payWithCoins } from '../shop/coins'
import { prepay } from '../shop/payment'
import { sells } from '../shop/sold'
import { lessonOf, videoCourse, type Lesson } from './courses'
import { lockedLessons, prices } from './offer'
import { isOpen } from './study'

sells('lesson', {
  find(_call, id) {
    const lesson = lessonOf(id)
    const price = prices.single.toFixed(2)
    return lesson && { id, title: lesson.name, cover_img: '', price, original_price: price }
  },
})

/** Sells lessons: at the service's own prices, whatever was posted. Coins are taken at once, other money is awaited. */
function sell(call: Call, lessons: Lesson[], each: number): Prepared {
  const owner = userOf(call).id
  if (!lessons.length) throw new Refuse('您已拥有该课程')
  const price = hundredths(each)
  const lines = lessons.map(({ id, name: title }) => {
    return { kind: 'lesson' as const, id, title, cover_img: '', price, num: 1 }
  })
  const total = price * lines.length
  const paysWithCoins = call.number('pay_type') === 2
  if (paysWithCoins) payWithCoins(call, total)
  const order = place(call.world, { lines, total, freight: 0, due: total, owner })
  if (paysWithCoins) settle(call.world, order)
  return { order_id: order.id, prepay: prepay(order), type: paysWithCoins ? 2 : 1 }
}

function requiredCourse(call: Call) {
  const course = videoCourse(Number(call.required('id')))
  if (!course?.isSoldByLesson) throw new Refuse('该课程不支持单节购买')
  return course
}

post('index', 'course/single_action', call => {
  const lesson = lessonOf(Number(call.required('chapter_id')))
  if (!lesson || lesson.course_id !== requiredCourse(call).id) throw new Refuse('课程不存在或已下架')
  return sell(call, isOpen(call, lesson) ? [] : [lesson], prices.single)
})

post('index', 'course/remaining_action', call =>
  sell(call, lockedLessons(call, requiredCourse(call)), prices.together),
)
