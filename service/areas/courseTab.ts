import type { ClassCourseItem, CourseEntry } from '../../src/areas/courses'
import type { FirstEntries, MoreEntries, RecommendedGoods } from '../../src/areas/home/course/types'
import type { Goods } from '../../src/areas/shop'
import { Done, get, paged, Refuse, type Call } from '../core'
import {
  catalogueOf,
  classes,
  cover,
  isVideo,
  ownClass,
  ownCourses,
  soldCourse,
  type CatalogueCourse,
} from './catalogue'
import { buyStatus, owns } from './ownership'

const teachers = [
  { teacher_id: 1, teacher_name: '周老师', teacher_portrait: '/service/media/avatar-1.png' },
  { teacher_id: 2, teacher_name: '陈老师', teacher_portrait: '/service/media/avatar-2.png' },
]

function offer(call: Call, course: CatalogueCourse) {
  const { id, type, index } = course
  const isLive = type === 4
  return {
    id,
    course_id: id,
    type,
    buy_status: buyStatus(call, 'course', id),
    try_status: type === 3 ? 1 : 0,
    has_live: isLive ? 1 : 0,
    live_status: [0, 1, 3][(index >> 2) % 3],
    appointment: 0,
    live_teacher_portrait: teachers[0]!.teacher_portrait,
    live_teacher_name: teachers[0]!.teacher_name,
    live_time: '今晚 20:00',
    teachers: type === 3 || isLive ? teachers.slice(index % 3 ? 1 : 0) : [],
    chapter_num: 4 + (index % 5),
    chapter_node_num: 24 + index,
  }
}

const entry = (call: Call, course: CatalogueCourse): CourseEntry => ({
  ...offer(call, course),
  title: course.title,
  subtitle: '随买随学，考前不限次数',
  badge_type: [1, 2, 0, 0, 0][course.index % 5],
  heat_num: 5 - (course.index % 4),
  sale_num: 12345 - course.index * 389,
  price: course.price,
  basic_type: 1,
})

const classEntry = (
  call: Call,
  { id, name }: (typeof classes)[number],
): NonNullable<FirstEntries['class_list']>[number] => ({
  id,
  name,
  byname: id === 1 ? '' : '签约班',
  subtitle: '课程、题库与直播一次配齐\n班主任全程督学',
  buy_status: buyStatus(call, 'class', id),
  has_live: 1,
  live_status: 1,
  live_teacher_portrait: teachers[0]!.teacher_portrait,
  live_teacher_name: teachers[0]!.teacher_name,
  live_time: '今晚 20:00',
  badge_type: 2,
  heat_num: 5,
  sale_num: 3208,
  price: '1280.00',
  basic_type: 0,
  video_course_num: ownClass.video_course_num,
  exam_course_num: ownClass.exam_course_num,
})

/** The first page of a list also says beside its data whether there are more. */
function firstEntries(call: Call, classList: typeof classes, courses: CatalogueCourse[]) {
  const { rows, more } = paged(call, courses, 20)
  const data: FirstEntries = {
    class_list: classList.map(row => classEntry(call, row)),
    course_list: rows.map(course => entry(call, course)),
    more,
  }
  return new Done('success', data, { more })
}

function moreEntries(call: Call, courses: CatalogueCourse[]): MoreEntries {
  const { rows, more } = paged(call, courses, 20)
  return { list: rows.map(course => entry(call, course)), more }
}

const featured = (call: Call) => catalogueOf(call).slice(0, 21)

get('third', 'course/goods_config', () => ({ default_type: 0 }))
get('third', 'classes/info', call => {
  const found = classes.find(({ id }) => id === call.number('id'))
  if (!found) throw new Refuse('班级不存在')
  return { info: { ...classEntry(call, found), cover_img: cover(found.id) } }
})
get('third', 'course/details', call => {
  const course = soldCourse(call.number('id'))
  if (!course) throw new Refuse('课程不存在或已下架')
  return { info: { ...offer(call, course), subtitle: '名师带学，考点与真题一次讲透', heat_num: 4 } }
})
get('third', 'classes/get_list', call => firstEntries(call, classes.slice(0, 2), featured(call)))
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
  if (!classes.some(({ id }) => id === call.number('class_id'))) throw new Refuse('班级不存在')
  const videos = catalogueOf(call).filter(isVideo)
  const banks = catalogueOf(call).filter(({ type }) => type === 1 || type === 2)
  const held = [...videos.slice(-ownClass.video_course_num), ...banks.slice(-ownClass.exam_course_num)]
  return {
    list: held.map(course => ({ ...offer(call, course), course_title: course.title, exam_num: 320 })),
  }
}
get('third', 'classes/class_courses', classCourses)
get('third', 'member/class_courses', classCourses)

const goods = (call: Call, course: CatalogueCourse, type: number): Goods => ({
  id: course.id,
  type,
  title: course.title,
  cover_img: course.cover_img,
  badge_type: course.index % 4,
  label: ['考点全覆盖', '名师主编', '包邮'].slice(0, 1 + (course.index % 3)),
  sale_num: [12345, 9999, 10000, 86][course.index % 4]!,
  buy_status: buyStatus(call, type > 2 ? 'goods' : 'course', course.id),
  original_price: '399.00',
  price: course.price,
  compose: course.index % 2,
})

/** Books and papers are no courses: they come by post. */
const posted = (call: Call, type: 3 | 4, names: string[]): Goods[] =>
  names.map((title, index) => {
    const cover_img = type === 3 ? `/service/media/book-${index + 1}.png` : '/service/media/paper-1.png'
    const id = type * 100 + index + 1
    return goods(call, { id, title, type, temp_type: 0, index, cover_img, price: '68.00' }, type)
  })

function recommended(call: Call): RecommendedGoods {
  const shelf = (types: number[], type: number) =>
    catalogueOf(call)
      .filter(course => types.includes(course.type))
      .slice(0, 5)
      .map(course => goods(call, course, type))
  return {
    exams: shelf([1, 2], 1),
    videos: shelf([3, 4], 2),
    books: posted(call, 3, ['考试指导用书（2026版）', '随身记：必背考点1000条', '护理学基础图解']),
    papers: posted(call, 4, ['模拟试卷三套（含答题卡）', '历年真题试卷汇编']),
  }
}
get('third', 'course/recommend_list', recommended)
get('third', 'course/hot_list', call => {
  const { exams, videos, books, papers } = recommended(call)
  return { list: [videos[0], exams[0], books[0], papers[0], videos[1]] }
})

get('index', 'classes/more_classes', call => {
  const { rows, more } = paged(call, classes, 20)
  const lists: Goods[] = rows.map(({ id, name }) => ({
    id,
    name,
    cover_img: cover(id),
    badge_type: id % 5,
    label: ['直播督学', '不过退费'].slice(id % 2),
    sale_num: 15800 - id * 700,
    buy_status: buyStatus(call, 'class', id),
    original_price: '1980.00',
    price: '1280.00',
  }))
  return { lists, more }
})
