import type {
  CatalogueReply,
  ChapterReply,
  PlayCredential,
  VideoChapter,
  VideoReply,
} from '@/areas/lessons/types'
import { get, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { soldCourses } from '../courses/catalogue'
import { saleOf } from '../courses/facts'
import { films, lessonOfVideo, lessonsOf, videoCourse, type Chapter, type VideoCourse } from './courses'
import { offerOf } from './offer'
import { lengthOf, lessonRow, videoReply } from './rows'
import { chapterRate, isChapterOpen, rateOf, requiredChapter, requiredLesson, study } from './study'
import { buyStatus, owns } from '../shop/ownership'

function requiredCourse(call: Call, name: string): VideoCourse {
  const course = videoCourse(Number(call.required(name)))
  if (!course) throw new Refuse('课程不存在或已下架')
  return course
}

function chapterRow(call: Call, all: Chapter): VideoChapter {
  const { lessons, ...chapter } = all
  return {
    ...chapter,
    node_num: lessons.length,
    node_type: 1,
    view_rate: chapterRate(call, all),
    try_num: lessons.filter(({ trial }) => trial !== 0).length,
    lock_status: isChapterOpen(call, all) ? 1 : 0,
  }
}

get('index', 'course/chapter_video_v2', (call): CatalogueReply => {
  const course = requiredCourse(call, 'id')
  return {
    info: {
      id: course.id,
      title: course.title,
      cover_img: course.cover_img,
      virtual_sale_num: 0,
      sale_num: saleOf(course).sale_num,
      ...lengthOf(lessonsOf(course)),
      buy_status: buyStatus(call, 'course', course.id),
      single_price: offerOf(call, course)?.single_price ?? '',
    },
    lists: course.chapters.map(chapter => chapterRow(call, chapter)),
  }
})

get('index', 'course/chapter_video_child_v2', (call): ChapterReply => {
  const course = requiredCourse(call, 'course_id')
  const chapter = requiredChapter(call, course)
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
    // Nothing is sold beside a chapter that is open already.
    single: (!isChapterOpen(call, chapter) && offerOf(call, course)) || '',
    lists: chapter.lessons.map(lesson => lessonRow(call, lesson)),
  }
})

get('index', 'course/video_info_v2', (call): VideoReply => videoReply(call, requiredLesson(call)))

/** The qualities of a film, for the web player page: it knows the film and not the lesson. */
get('index', 'course/video_play', call => {
  const lesson = lessonOfVideo(call.number('id'))
  if (!lesson) throw new Refuse('视频不存在')
  return { lists: videoReply(call, lesson).lists }
})

/** The credential for a player that doesn't say which film it plays. */
get('index', 'course/video_sts', () => {
  const { file } = films['vod-infusion-file']
  const SecurityToken = `/service/media/${file}`
  return { info: { AccessKeyId: 'sample', AccessKeySecret: 'sample', SecurityToken, region: 'cn-shanghai' } }
})

/** The credential for playing and downloading a film. There is no video service here, so it is the film's address. */
get('index', 'course/video_url', (call): PlayCredential => {
  const film = Object.entries(films).find(([id]) => id === call.required('video_id'))?.[1]
  if (!film) throw new Refuse('视频不存在')
  return { auth: `/service/media/${film.file}`, expire_time: 60 }
})

// Guests may watch as well. A refusal would send them to the login page.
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

/** The ids of the user's courses. Single lessons make no course. */
get('index', 'member/get_user_courses', call => {
  userOf(call)
  return {
    courses: soldCourses()
      .map(({ id }) => id)
      .filter(id => owns(call, 'course', id)),
  }
})
