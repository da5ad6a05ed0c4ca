import type { BoundGoods } from '@/areas/live/types'
import type {
  ClassDetails,
  CourseDetails,
  CourseInfo,
  CourseVariant,
  Curriculum,
} from '@/areas/courses/detail/types'
import type { LessonNode } from '@/areas/courses/types'
import { get, Refuse, type Call } from '../../core'
import { classes, cover, isVideo, soldCourse, type CatalogueCourse } from './catalogue'
import { chapterTree } from './unlocking'
import { courseById } from './banks'
import { ebookChapters, type EbookNode } from './ebookChapters'
import { saleOf } from './facts'
import { classCourse, classEntry, classSale, courseEntry, coursesOfClass } from './offers'
import { couponsFor } from '../shop/coupons'
import { hasOpened } from '../shop/ownership'
import { sold } from '../shop/sold'
import { films, videoCourse, type Chapter } from '../lessons/courses'
import { isChapterOpen, studied } from '../lessons/study'
import { serviceLinks } from '../support/support'

function requiredCourse(call: Call): CatalogueCourse {
  const course = soldCourse(call.number('id'))
  if (!course) throw new Refuse('课程不存在或已下架')
  return course
}

const introduction = (title: string) => `
  <p><b>${title}</b>由一线名师依据最新考试大纲编写，覆盖全部考点。</p>
  <p><img src="/service/media/introduction.png"></p>
  <ul><li>考点与真题一次讲透；</li><li>每章配有练习和解析；</li><li>考前不限次数学习。</li></ul>
  <p style="color: #f2545b">购买后请在“学习中心”开始学习。</p>`

function courseInfo(call: Call, course: CatalogueCourse): CourseInfo {
  const { appointment, ...entry } = courseEntry(call, course)
  return {
    ...entry,
    ...saleOf(course),
    buy_status: hasOpened(call, 'course', course.id) ? 1 : 0, // locked chapters are still for sale
    id: course.id,
    cover_img: course.cover_img,
    banner: [course.cover_img],
    live_appointment: appointment,
    subtitle: '名师带学，考点与真题一次讲透',
    content: introduction(course.title),
  }
}

function variant(call: Call, course: CatalogueCourse, title: string): CourseVariant {
  const { id, type, cover_img, price, original_price, buy_status } = courseInfo(call, course)
  return { id, title, type, cover_img, price, original_price, buy_status }
}

const variantNames = ['章节题库', '精讲课', '速记手册']
const variantsOf = (call: Call, { id }: CatalogueCourse) =>
  (sold(call, ['course', id]).composes ?? []).map((one, row) =>
    variant(call, soldCourse(one)!, variantNames[row]!),
  )

get('third', 'course/details', (call): CourseDetails => {
  const course = requiredCourse(call)
  const composes = variantsOf(call, course)
  return {
    info: { ...courseInfo(call, course), compose_index: composes.findIndex(({ id }) => id === course.id) },
    composes,
    coupons: couponsFor(call).slice(course.index % 2 ? 0 : 1),
    service_info: serviceLinks(call),
  }
})

get('third', 'course/exam_course_info', (call): CourseDetails => {
  const course = requiredCourse(call)
  return { info: courseInfo(call, course), coupons: couponsFor(call), service_info: serviceLinks(call) }
})

/** The lessons of a course as a tree. Without sections it is a plain list. */
function lessonTree(call: Call, chapters: Chapter[]): LessonNode[] {
  const nodes = chapters.map(({ id, name, section_name, lessons }) => {
    const length = lessons.reduce((sum, { film }) => sum + films[film].length, 0)
    const seen = lessons.reduce((sum, lesson) => sum + studied(call, lesson).view_max, 0)
    const node: LessonNode = {
      id,
      name,
      course_id: Math.floor(id / 10),
      try_num: lessons.filter(({ trial }) => trial !== 0).length,
      free_status: lessons.length && isChapterOpen(call, { lessons }) ? 1 : 0,
      view_length: seen,
      video_length: length,
    }
    return { section_name, node }
  })
  const names = [...new Set(nodes.map(({ section_name }) => section_name))]
  if (names.length < 2) return nodes.map(({ node }) => node)
  return names.map((name, row) => {
    const children = nodes.filter(({ section_name }) => section_name === name).map(({ node }) => node)
    const try_num = children.reduce((sum, child) => sum + (child.try_num ?? 0), 0)
    const free_status = children.every(child => child.free_status) ? 1 : 0
    return { id: row + 1, name, course_id: children[0]!.course_id, try_num, free_status, children }
  })
}

const ebookNode = ({ id, name, course_id, ebook_type, isTrial, children }: EbookNode): LessonNode => ({
  id,
  name,
  course_id,
  ebook_type,
  try_num: isTrial ? 1 : 0,
  free_status: 0,
  children: children.map(ebookNode),
})

get('third', 'course/chapters', (call): Curriculum => {
  const course = requiredCourse(call)
  const bank = courseById(course.id)
  const lists = isVideo(course)
    ? lessonTree(call, videoCourse(course.id)!.chapters)
    : (ebookChapters(course.id)?.map(ebookNode) ?? (bank && chapterTree(call, bank)) ?? [])
  return {
    lists,
    info: { content: introduction(course.title) },
    service_info: serviceLinks(call),
    unlock: bank?.unlock,
  }
})

get('third', 'classes/info', (call): ClassDetails & { info: BoundGoods } => {
  const found = classes.find(({ id }) => id === call.number('id'))
  if (!found) throw new Refuse('班级不存在')
  const { appointment, ...entry } = classEntry(call, found)
  const { single, saved } = classSale(call, found.id)
  return {
    info: {
      ...entry,
      cover_img: cover(found.id),
      live_appointment: appointment,
      price: entry.price!,
      save_price: saved,
      origin_total_price: single,
      order_addr: found.id % 2,
      content: introduction(found.name),
    },
    bind_courses: coursesOfClass(call, found.id).map(course => ({
      ...courseEntry(call, course),
      ...classCourse(call, course),
    })),
    coupons: couponsFor(call),
    service_info: serviceLinks(call),
  }
})
