import type { StudiedGoods } from '@/areas/shop'
import type { Call } from '../../core'
import { buyStatus } from '../shop/ownership'
import type { CatalogueCourse } from './catalogue'
import { saleOf } from './facts'
import { progressOf } from './progress'

/** A course as the older lists tell of it. */
export function studiedCourse(call: Call, course: CatalogueCourse): StudiedGoods {
  const { id, title, type, temp_type, index, cover_img } = course
  const { price, original_price } = saleOf(course)
  return {
    id,
    title,
    cover_img,
    type,
    temp_type,
    badge_type: index % 3,
    buy_status: buyStatus(call, 'course', id),
    label: ['名师精讲', '随到随学'],
    price,
    original_price,
    sham_num: index % 2,
    sham_rate: 62,
    buy_num: 38,
    ...progressOf(call, course),
  }
}
