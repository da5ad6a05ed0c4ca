import type { HeldClassRow, HeldCourseRow } from '@/areas/courses'
import type { StudyGoodsAd } from '@/areas/home/study/types'
import { timeFormat } from '@/utils/dates'
import { get, paged, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import {
  catalogueOf,
  classes,
  cover,
  isVideo,
  ownClass,
  ownCourses,
  type CatalogueCourse,
} from '../courses/catalogue'
import { progressOf } from '../courses/progress'
import { searched } from '../courses/searched'
import { lessonsOf, videoCourse } from '../lessons/courses'
import { rightToLessons } from '../lessons/study'
import { buyStatus, owns, rightTo, type Right } from '../shop/ownership'
import { personalOf } from '../account/profile'

const dayOf = ({ until }: Right) => timeFormat(until / 1000, 'yyyy-MM-dd')

export function heldCourse(call: Call, course: CatalogueCourse): HeldCourseRow {
  const { id, type, title, temp_type, cover_img } = course
  const video = videoCourse(id)
  return {
    course_id: id,
    course_type: type,
    temp_type,
    buy_status: buyStatus(call, 'course', id),
    cover_img,
    course_title: title,
    effective_day: owns(call, 'course', id) ? dayOf(rightTo(call, 'course', id)!) : '已过期',
    video_num: video ? lessonsOf(video).length : 0,
    ...progressOf(call, course),
  }
}

/** The user's courses in their exam subject. The code 301 has the app ask for one. */
function courses(call: Call, filter: (course: CatalogueCourse) => boolean) {
  if (!userOf(call).basic_type) throw new Refuse('请先选择考试学科', 301)
  const { rows, more } = paged(call, searched(call, ownCourses(call)).filter(filter))
  return { list: rows.map(course => heldCourse(call, course)), more }
}

/** Places of the video courses with tests. They are listed among the question banks, too. */
const withTests = [15, 17]

get('index', 'study/video_courses', call => courses(call, isVideo))
get('index', 'study/exam_courses', call =>
  courses(call, course => !isVideo(course) || withTests.includes(course.index)),
)

/** Courses of which the user has only single lessons: one from the sample, and those bought since. */
get('index', 'study/chapters', call => {
  const { list, more } = courses(call, ({ index }) => index === 19)
  if (call.number('page') > 1) return { list, more }
  const begun = searched(call, catalogueOf(call)).flatMap(course => {
    const right = rightToLessons(call, course.id)
    if (!right || owns(call, 'course', course.id)) return []
    return { ...heldCourse(call, course), buy_status: 1 as const, effective_day: dayOf(right) }
  })
  return { list: [...begun, ...list], more }
})

get('index', 'study/member_classes', call => {
  userOf(call)
  const list = classes
    .filter(({ id }) => owns(call, 'class', id))
    .map((held): HeldClassRow => ({ ...ownClass, ...held, cover_img: cover(held.id + 1) }))
  return { list: searched(call, list) }
})

const goodsAdverts: StudyGoodsAd[] = [
  {
    id: 71,
    title: '全程通关班',
    subtitle: '限时立减200元',
    icon: '/service/media/cover-8.png',
    type: 1,
    goods_id: 11001,
    sce: 'study-1',
  },
  {
    id: 72,
    title: '考试指导用书',
    subtitle: '2026新版现货',
    icon: '/service/media/book-1.png',
    type: 3,
    goods_id: 301,
    sce: 'study-2',
  },
]
get('index', 'advertisement/study_advert', () => ({ list: goodsAdverts }))

get('index', 'index/get_conf', call => {
  if (call.number('im_guide') === 1) personalOf(call).im_guide = 0
  return { down_status: 1 }
})
