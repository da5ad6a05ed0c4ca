import { post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { payWithCoins } from '../shop/coins'
import { lessonOf, videoCourse, type Lesson } from './courses'
import { lockedLessons, prices } from './offer'
import { isOpen } from './study'
import { own } from '../shop/ownership'
import { prepay } from '../shop/payment'

/** Sells lessons: at the service's own prices, whatever was posted. Coins are taken at once, other money is awaited. */
function sell(call: Call, title: string, lessons: Lesson[], price: number) {
  userOf(call)
  if (!lessons.length) throw new Refuse('您已拥有该课程')
  const paid = () => lessons.forEach(({ id }) => own(call, 'lesson', id))
  if (call.number('pay_type') !== 2) return { prepay: prepay(call.world, { title, price, paid }) }
  payWithCoins(call, price)
  paid()
  return {}
}

function requiredCourse(call: Call) {
  const course = videoCourse(Number(call.required('id')))
  if (!course?.isSoldByLesson) throw new Refuse('该课程不支持单节购买')
  return course
}

post('index', 'course/single_action', call => {
  const lesson = lessonOf(Number(call.required('chapter_id')))
  if (!lesson || lesson.course_id !== requiredCourse(call).id) throw new Refuse('课程不存在或已下架')
  return sell(call, lesson.name, isOpen(call, lesson) ? [] : [lesson], prices.single)
})

post('index', 'course/remaining_action', call => {
  const course = requiredCourse(call)
  const lessons = lockedLessons(call, course)
  return sell(call, `${course.title}（剩余${lessons.length}节）`, lessons, prices.together * lessons.length)
})
