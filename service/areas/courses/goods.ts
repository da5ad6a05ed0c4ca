import type { Goods } from '@/areas/shop'
import type { Call } from '../../core'
import type { CatalogueCourse } from './catalogue'
import { buyStatus } from '../shop/ownership'
import { saleOf } from './facts'

/** A course as it stands on a shelf: the price on its card is the one to pay. */
export const goods = (call: Call, course: CatalogueCourse, type: number): Goods => ({
  id: course.id,
  type,
  title: course.title,
  cover_img: course.cover_img,
  label: ['考点全覆盖', '名师主编', '随到随学'].slice(0, 1 + (course.index % 3)),
  ...saleOf(course),
  buy_status: buyStatus(call, 'course', course.id),
  compose: 0,
})
