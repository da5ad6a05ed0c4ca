import type { ListedGoods } from '@/areas/courses/types'
import { get, paged, type Call } from '../../core'
import { catalogueOf, isVideo, type CatalogueCourse } from './catalogue'
import { goods, posted } from './goods'
import { searched } from './searched'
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
  const { rows, more } = paged(call, searched(call, catalogueOf(call)).filter(isWanted))
  return { lists: rows.map(course => row(call, course)), more }
})

get('index', 'free/free_courses', call => ({ list: freeCourses.map(course => row(call, course)) }))

get('index', 'integral/index', call => {
  const { rows, more } = paged(call, posted(call, 3, ['听诊器', '护士表', '急救技能训练包']))
  return { lists: rows, more }
})

/** The service gives the same list whatever page is asked for. */
get('index', 'product/list', call => {
  const list = posted(call, 4, ['高频考点手册', '护考真题汇编', '速记口诀卡片'])
  return { list: list.map((product, index): ListedGoods => ({ ...product, virtual: index % 2 })), more: 1 }
})
