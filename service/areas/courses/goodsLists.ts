import type { ListedGoods } from '@/areas/courses/types'
import { get, paged, type Call } from '../../core'
import { catalogueOf, isVideo, type CatalogueCourse } from './catalogue'
import { productRow, shelfBanners } from '../shop/products'
import { goods } from './goods'
import { searched } from './searched'
import { studiedCourse } from './studied'
import { freeCourses } from '../lessons/courses'

/** A course with what decides where it opens. */
const row = (call: Call, course: CatalogueCourse): ListedGoods => ({
  ...goods(call, course, 1),
  type: course.type,
  temp_type: course.temp_type,
})

const kinds: Record<number, (course: CatalogueCourse) => boolean> = {
  1: course => !isVideo(course),
  2: isVideo,
}

get('index', 'course/index', call => {
  const isWanted = kinds[call.number('type')] ?? (() => true)
  const { rows, more } = paged(call, searched(call, catalogueOf(call)).filter(isWanted), 20)
  const lists = rows.map(course => ({ ...studiedCourse(call, course), ...row(call, course) }))
  return { lists, more, banner: shelfBanners.slice(0, 2) }
})

get('index', 'free/free_courses', call => ({ list: freeCourses.map(course => row(call, course)) }))

/** The service gives the same list whatever page is asked for. */
get('index', 'product/list', call => {
  const ebook = catalogueOf(call).find(({ type }) => type === 7)!
  const posted = [411, 412].map((id): ListedGoods => ({ ...productRow(id), virtual: 0 }))
  return { list: [...posted, { ...row(call, ebook), virtual: 1 }], more: 1 }
})
