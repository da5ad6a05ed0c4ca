import type { ClassCourseItem } from '@/areas/courses'
import type { ListedGoods } from '@/areas/courses/types'
import type { FirstEntries, MoreEntries, RecommendedGoods } from '@/areas/home/course/types'
import { Done, get, paged, Refuse, type Call } from '../../core'
import { catalogueOf, classes, cover, ownCourses, type CatalogueCourse } from '../courses/catalogue'
import { classCourse, classEntry, classSale, courseEntry, coursesOfClass } from '../courses/offers'
import { goods } from '../courses/goods'
import { searched } from '../courses/searched'
import { buyStatus, owns } from '../shop/ownership'
import { books, papers } from '../shop/products'

/** In the first page of a list, `more` stands in the envelope, beside `data`. */
function firstEntries(call: Call, classList: typeof classes, courses: CatalogueCourse[]) {
  const { rows, more } = paged(call, courses, 20)
  const data: FirstEntries = {
    class_list: classList.map(row => classEntry(call, row)),
    course_list: rows.map(course => courseEntry(call, course)),
    more,
  }
  return new Done('success', data, { more })
}

function moreEntries(call: Call, courses: CatalogueCourse[]): MoreEntries {
  const { rows, more } = paged(call, courses, 20)
  return { list: rows.map(course => courseEntry(call, course)), more }
}

const featured = (call: Call) => catalogueOf(call).slice(0, 21)

get('third', 'course/goods_config', () => ({ default_type: 0 }))
get('third', 'classes/get_list', call => {
  // Without a keyword only the first ones are shown.
  const found = call.text('keyword') ? searched(call, classes) : classes.slice(0, 2)
  return firstEntries(call, found, searched(call, featured(call)))
})
get('third', 'classes/course_list', call => moreEntries(call, featured(call)))
get('third', 'member/get_list', call =>
  firstEntries(
    call,
    classes.filter(({ id }) => owns(call, 'class', id)),
    ownCourses(call),
  ),
)
get('third', 'member/course_list', call => moreEntries(call, ownCourses(call)))

function classCourses(call: Call): { list: ClassCourseItem[] } {
  const id = call.number('class_id')
  if (!classes.some(one => one.id === id)) throw new Refuse('班级不存在')
  return { list: coursesOfClass(call, id).map(course => classCourse(call, course)) }
}
get('third', 'classes/class_courses', classCourses)
get('third', 'member/class_courses', classCourses)

function recommended(call: Call): RecommendedGoods {
  const shelf = (types: number[], type: number) =>
    searched(call, catalogueOf(call))
      .filter(course => types.includes(course.type))
      .slice(0, 5)
      .map(course => goods(call, course, type))
  return {
    exams: shelf([1, 2], 1),
    videos: shelf([3, 4], 2),
    books: books(),
    papers: papers(),
  }
}
get('third', 'course/recommend_list', recommended)
get('third', 'course/hot_list', call => {
  const { exams, videos, books, papers } = recommended(call)
  return { list: [videos[0], exams[0], books[0], papers[0], videos[1]] }
})

get('index', 'classes/more_classes', call => {
  const { rows, more } = paged(call, classes, 20)
  const lists = rows.map(({ id, name }): ListedGoods => {
    const { price, original_price, sale_num } = classSale(call, id)
    return {
      id,
      name,
      cover_img: cover(id),
      badge_type: 2,
      label: ['直播督学', '不过退费'].slice(id % 2),
      sale_num,
      buy_status: buyStatus(call, 'class', id),
      original_price,
      price,
      svip: id % 3 ? 0 : 1,
    }
  })
  return { lists, more }
})
