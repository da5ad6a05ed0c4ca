import type { SingleOffer } from '@/areas/lessons/types'
import type { Call } from '../../core'
import { owns } from '../shop/ownership'
import { lessonsOf, type VideoCourse } from './courses'
import { isOpen } from './study'

/** The price of a lesson in yuan: bought alone, and bought together with all the others. */
export const prices = { single: 9.9, together: 6.9 }

export const lockedLessons = (call: Call, course: VideoCourse) =>
  lessonsOf(course).filter(lesson => !isOpen(call, lesson))

/** What the user would pay for the lessons that they don't have yet. */
export function offerOf(call: Call, course: VideoCourse): SingleOffer | undefined {
  const remaining_num = lockedLessons(call, course).length
  if (!course.isSoldByLesson || !remaining_num || owns(call, 'course', course.id)) return undefined
  return {
    single_price: prices.single.toFixed(2),
    remaining_price: (prices.together * remaining_num).toFixed(2),
    every_price: prices.together.toFixed(2),
    buy_num: lessonsOf(course).length - remaining_num,
    remaining_num,
  }
}
