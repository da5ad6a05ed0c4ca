import type { StudiedGoods } from '@/areas/shop'
import type { Call } from '../../core'
import { buyStatus } from '../shop/ownership'
import type { CatalogueCourse } from './catalogue'
import { saleOf } from './facts'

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
    study_num: 6,
    study_rate: 25,
    exercise_num: 42,
    exercise_rate: 35,
    exam_num: 120,
    done_num: 18,
    done_rate: 15,
    ebook_num: 12,
    ebook_page: 236,
  }
}
