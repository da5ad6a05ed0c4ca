import type { CatalogueReply, ChapterReply, TrialReply, VideoReply } from '@/areas/lessons/types'
import { get, Refuse, type Call } from '../../core'
import { freeCourses, lessonOf, lessonsOf } from './courses'
import { lengthOf, lessonRow, videoReply } from './rows'
import { requiredChapter, requiredLesson } from './study'

function requiredCourse(call: Call, name: string) {
  const course = freeCourses.find(({ id }) => id === Number(call.required(name)))
  if (!course) throw new Refuse('课程不存在或已下架')
  return course
}

get('index', 'free/chapter_video', (call): CatalogueReply => {
  const course = requiredCourse(call, 'id')
  const { id, title, cover_img } = course
  const info = { id, title, cover_img, virtual_sale_num: 0, sale_num: 0, buy_status: 1 }
  return {
    info: { ...info, ...lengthOf(lessonsOf(course)) },
    lists: course.chapters.map(({ lessons, ...chapter }) => {
      return { ...chapter, node_num: lessons.length, lock_status: 1 }
    }),
  }
})

get('index', 'free/chapter_video_children', (call): ChapterReply => {
  const course = requiredCourse(call, 'course_id')
  const { title, cover_img, type } = course
  const { id, name: chapter_name, lessons } = requiredChapter(call, course)
  return {
    info: { id, title, chapter_name, cover_img, type, buy_status: 1, price: 0, ...lengthOf(lessons) },
    lists: lessons.map(lesson => ({ ...lessonRow(call, lesson), try_num: 0, lock_status: 1 })),
  }
})

get('index', 'free/info', (call): VideoReply => videoReply(call, requiredLesson(call)))

/** The film that leads to a paid course. */
const promoted = { id: 1, course_id: 11004, lesson: 1100411 }

get('index', 'floatCourse/info', (call): TrialReply => {
  if (Number(call.required('cf_id')) !== promoted.id) throw new Refuse('视频不存在')
  const { info, lists } = videoReply(call, lessonOf(promoted.lesson)!)
  const { course_id, lesson: chapter_id } = promoted
  const content = '<p>从<b>核对</b>到<b>拔针</b>，十分钟看懂周围静脉输液的每一步。</p>'
  return { info: { ...info, content, course_id, chapter_id, try_num: 10, status: 1 }, list: lists }
})
