import type {
  CatalogueReply,
  ChapterReply,
  LessonItem,
  PlayCredential,
  VideoChapter,
  VideoReply,
} from '../../src/areas/lessons/types'
import { get, post, Refuse, type Call } from '../core'
import { userOf } from './accounts'
import { soldCourses } from './catalogue'
import {
  chapterOf,
  films,
  lessonsOf,
  videoCourse,
  videoIdOf,
  type Chapter,
  type Film,
  type Lesson,
  type VideoCourse,
} from './lessons/courses'
import { offerOf } from './lessons/offer'
import { answered, isOpen, rateOf, requiredLesson, studied, study } from './lessons/study'
import { buyStatus, owns } from './ownership'

function requiredCourse(call: Call, name: string): VideoCourse {
  const course = videoCourse(Number(call.required(name)))
  if (!course) throw new Refuse('课程不存在或已下架')
  return course
}

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

function chapterRow(call: Call, { lessons, ...chapter }: Chapter): VideoChapter {
  const rates = lessons.map(lesson => rateOf(call, lesson))
  return {
    ...chapter,
    node_num: lessons.length,
    node_type: 1,
    view_rate: rates.length ? sum(rates) / rates.length : 0,
    try_num: lessons.filter(({ trial }) => trial !== 0).length,
    lock_status: lessons.every(lesson => isOpen(call, lesson)) ? 1 : 0,
  }
}

get('index', 'course/chapter_video_v2', (call): CatalogueReply => {
  const course = requiredCourse(call, 'id')
  const lessons = lessonsOf(course)
  const minutes = Math.round(sum(lessons.map(({ film }) => films[film].length)) / 60)
  return {
    info: {
      id: course.id,
      title: course.title,
      cover_img: course.cover_img,
      virtual_sale_num: 12_000,
      sale_num: 345,
      node_num: lessons.length,
      hours: Math.floor(minutes / 60),
      minutes: minutes % 60,
      buy_status: buyStatus(call, 'course', course.id),
      single_price: offerOf(call, course)?.single_price ?? '',
    },
    lists: course.chapters.map(chapter => chapterRow(call, chapter)),
  }
})

function lessonRow(call: Call, lesson: Lesson): LessonItem {
  const { id, name, film, trial = 0, exam_num } = lesson
  const lock_status = isOpen(call, lesson) ? 1 : 0
  return {
    id,
    name,
    video_length: films[film].length,
    view_max: studied(call, lesson).view_max,
    view_rate: rateOf(call, lesson),
    try_num: lock_status ? 0 : trial,
    lock_status,
    done_num: Math.min(exam_num, answered(call, lesson)),
    exam_num,
  }
}

get('index', 'course/chapter_video_child_v2', (call): ChapterReply => {
  const course = requiredCourse(call, 'course_id')
  const chapter = chapterOf(Number(call.required('chapter_id')))
  if (!chapter || !course.chapters.includes(chapter)) throw new Refuse('章节不存在或已下架')
  return {
    info: {
      id: chapter.id,
      title: course.title,
      chapter_name: chapter.name,
      cover_img: course.cover_img,
      node_num: chapter.lessons.length,
      type: course.type,
      buy_status: buyStatus(call, 'course', course.id),
      price: course.price,
    },
    single: offerOf(call, course) ?? '',
    lists: chapter.lessons.map(lesson => lessonRow(call, lesson)),
  }
})

const keyPoints = `
  <p><b>一、操作前</b></p>
  <ul><li>两人核对医嘱；评估病人的<b>年龄、病情、心肺功能</b>。</li>
  <li>选择静脉：粗、直、弹性好，避开关节和静脉瓣。</li></ul>
  <p><b>二、滴速</b></p>
  <table><tr><td>成人</td><td>40～60滴/分</td></tr><tr><td>儿童</td><td>20～40滴/分</td></tr></table>
  <p>年老体弱、心肺疾病病人&lt;40滴/分。</p>`

get('index', 'course/video_info_v2', (call): VideoReply => {
  const lesson = requiredLesson(call)
  const film: Film = films[lesson.film]
  const folder = film.file.split('/')[0]
  return {
    info: {
      id: videoIdOf(lesson),
      video_id: lesson.film,
      encrypt: film.encrypt,
      video_url: `/service/media/${film.file}`,
      cover_img: '/service/media/cover-1.png',
      name: lesson.name,
      view_length: studied(call, lesson).view_length,
      video_length: film.length,
      screen_status: film.isUpright ? 1 : 0,
      handout: film.qualities ? call.address('handouts/infusion') : '',
      content: film.qualities ? keyPoints : '',
    },
    lists: film.qualities?.map(code => ({
      Definition: code,
      PlayURL: `/service/media/${folder}/${code.toLowerCase()}.m3u8`,
    })),
  }
})

/** What a film is played and kept with: its address, as there is no video service. It is soon to be renewed. */
get('index', 'course/video_url', (call): PlayCredential => {
  const film = Object.entries(films).find(([id]) => id === call.required('video_id'))?.[1]
  if (!film) throw new Refuse('视频不存在')
  return { auth: `/service/media/${film.file}`, expire_time: 60 }
})

// Guests watch, too: to refuse them would end in the login page.
post('index', 'course/video_study', call => {
  const lesson = requiredLesson(call, 'id')
  study(call, lesson, call.number('seconds'))
  return { rate: rateOf(call, lesson) }
})

post('index', 'course/video_comp', call => {
  const lesson = requiredLesson(call, 'id')
  study(call, lesson, films[lesson.film].length)
})

post('index', 'video/definition', call => void call.required('definition'))

get('index', 'member/get_user_courses', call => {
  userOf(call)
  return {
    courses: soldCourses()
      .map(({ id }) => id)
      .filter(id => owns(call, 'course', id)),
  }
})
