import type { Goods } from '@/areas/shop'
import type { Call } from '../../core'
import type { CatalogueCourse } from './catalogue'
import { buyStatus } from '../shop/ownership'
import { saleOf } from './facts'

/** A course as it stands on a shelf. */
export const goods = (call: Call, course: CatalogueCourse, type: number): Goods => ({
  id: course.id,
  type,
  title: course.title,
  cover_img: course.cover_img,
  label: ['考点全覆盖', '名师主编', '包邮'].slice(0, 1 + (course.index % 3)),
  ...saleOf(course),
  buy_status: buyStatus(call, type > 2 ? 'goods' : 'course', course.id),
  // Some of what comes by post is dearer in other forms. Of a course the price on its card is the one to pay.
  compose: type > 2 ? course.index % 2 : 0,
})

/** Books and papers are no courses: they come by post. */
export const posted = (call: Call, type: 3 | 4, names: string[]): Goods[] =>
  names.map((title, index) => {
    const cover_img = type === 3 ? `/service/media/book-${index + 1}.png` : '/service/media/paper-1.png'
    const id = type * 100 + index + 1
    return goods(call, { id, title, type, temp_type: 0, index, cover_img, price: '68.00' }, type)
  })
