import type { ServiceLinks } from '@/areas/courses/detail/types'
import type { Call } from '../../core'
import { videoCourse } from '../lessons/courses'
import { sells, type Ref } from '../shop/sold'
import { classes, cover, soldCourse, type CatalogueCourse } from './catalogue'
import { saleOf } from './facts'
import { classSale } from './offers'

/** Some courses of each catalogue come with others, and with a class. */
function boundTo({ id, index }: CatalogueCourse): { addOns?: Ref[]; frees?: Ref[] } {
  if (index > 1) return {}
  return {
    addOns: [id + 8, id + 9].map(other => ['course', other]),
    frees: [
      ['class', 2],
      ['course', 701],
    ],
  }
}

sells('course', {
  find(_call, id) {
    const course = soldCourse(id) ?? videoCourse(id)
    if (!course) return undefined
    // One of each catalogue is sold in three variants. Its own, as films, is the second.
    const composes = course.index === 1 ? [id - 1, id, id + 1] : undefined
    return { ...course, ...saleOf(course), ...boundTo(course), composes, label: ['考点全覆盖', '名师主编'] }
  },
  scenes: [1, 2],
})

sells('class', {
  find(call, id) {
    const found = classes.find(one => one.id === id)
    if (!found) return undefined
    const { price, original_price } = classSale(call, id)
    return { id, title: found.name, cover_img: cover(id), price, original_price, isPosted: id % 2 === 1 }
  },
  scenes: [3],
})

export const serviceLinks = (call: Call): ServiceLinks => ({
  presale_url: call.address('customer-service'),
  after_url: call.address('customer-service'),
  qun_url: '/service/media/qr-code.png',
})
