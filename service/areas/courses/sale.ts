import { videoCourse } from '../lessons/courses'
import { hasOpened } from '../shop/ownership'
import { sells, type Ref, type Sale } from '../shop/sold'
import { classes, cover, soldCourse, type CatalogueCourse } from './catalogue'
import { saleOf } from './facts'
import { classSale, coursesOfClass } from './offers'

/** Two courses of each catalogue are sold in variants. Key and values are places in the catalogue. */
const variants: Record<number, number[]> = { 1: [0, 1, 2], 8: [8, 9] }

/** The variants, add-ons and free courses that belong to a course. */
function boundTo({ id, index }: CatalogueCourse): Pick<Sale, 'composes' | 'addOns' | 'frees'> {
  const at = (place: number) => id - index + place
  const composes = variants[index]?.map(at)
  if (index > 1) return { composes }
  const addOns: Ref[] = [index + 8, index + 9].map(place => ['course', at(place)])
  const frees: Ref[] = [
    ['class', 2],
    ['course', 701],
  ]
  return { composes, addOns, frees }
}

sells('course', {
  find(_call, id) {
    const listed = soldCourse(id)
    const course = listed ?? videoCourse(id)
    if (!course) return undefined
    return { ...course, ...saleOf(course), ...(listed && boundTo(listed)), label: ['考点全覆盖', '名师主编'] }
  },
  has: (call, id) => hasOpened(call, 'course', id),
  scenes: [1, 2],
})

sells('class', {
  find(call, id) {
    const found = classes.find(one => one.id === id)
    if (!found) return undefined
    const { price, original_price } = classSale(call, id)
    const frees = coursesOfClass(call, id).map(({ id }): Ref => ['course', id])
    const isPosted = id % 2 === 1
    return { id, title: found.name, cover_img: cover(id), price, original_price, frees, isPosted }
  },
  scenes: [3],
})
