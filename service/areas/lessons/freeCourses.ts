import type { TrialReply, VideoReply } from '@/areas/lessons/types'
import { get, Refuse, type Call } from '../../core'
import { freeCourses, lessonOf, lessonsOf } from './courses'
import { lengthOf, lessonRow, videoReply } from './rows'
import { requiredChapter, requiredLesson } from './study'

function requiredCourse(call: Call, name: string) {
  const course = freeCourses.find(({ id }) => id === Number(call.required(name)))
  if (!course) throw new Refuse('课程不存在或已下架')
  return course
}

get('index', 'free/chapter_video', call => {
  const course = requiredCourse(call, 'id')
  const { id, title, cover_img } = course
  return {
    info: { id, title, cover_img, ...lengthOf(lessonsOf(course)) },
    lists: course.chapters.map(({ lessons, ...chapter }) => ({ ...chapter, node_num: lessons.length })),
  }
})

/** The rows are those of any course that isn't bought. */
get('index', 'free/chapter_video_children', call => {
  const course = requiredCourse(call, 'course_id')
  const { name: chapter_name, lessons } = requiredChapter(call, course)
  return {
    info: { chapter_name, type: course.type, ...lengthOf(lessons) },
    lists: lessons.map(lesson => ({ ...lessonRow(call, lesson), try_num: 0, lock_status: 0 })),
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
