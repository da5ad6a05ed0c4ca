import { get, perWorld, Refuse, type Call } from '../../core'
import { accountOfToken, accounts } from '../account/accounts'
import { isUnlocked } from '../courses/unlocking'
import { chapterById, courseById, type Chapter } from '../courses/banks'
import { chapterOf, videoCourse, type Chapter as VideoChapter } from '../lessons/courses'
import { chapterRate, isChapterOpen } from '../lessons/study'
import { beginWith, grant } from '../shop/ownership'
import { doneNumbers } from '../question/records'

const bank = courseById(101)!
/** Two open chapters and two that friends open. */
const shownChapters = [10111, 1015, 10113, 1013].map(id => chapterById(id)!)

const shownCourse = videoCourse(11008)!
const opened = chapterOf(110082)!
const shownVideos = [chapterOf(110021)!, opened, chapterOf(110081)!, chapterOf(110083)!]
beginWith(() => opened.lessons.map(({ id }) => ['lesson', id, { how: 'unlocked', until: Infinity }]))

/** The users who have followed a shared link. The key is its sender and the chapter, such as "1001 1013". */
const visits = perWorld(() => new Map<string, Set<number>>())

/** A friend's visit opens the chapter to the sender of the link. Each friend counts once, the sender doesn't. */
function countVisit(call: Call): void {
  const visitor = accountOfToken(call.world, call.token)
  const inviter = accounts(call.world).find(({ id }) => id === call.number('sid'))
  const chapter = call.number('cid')
  const lessons = shownVideos.find(({ id }) => id === chapter)?.lessons
  if (!visitor || !inviter || visitor === inviter || !(lessons || chapterById(chapter))) return
  const key = `${inviter.id} ${chapter}`
  const all = visits(call.world)
  all.set(key, new Set(all.get(key)).add(visitor.id))
  if (lessons) lessons.forEach(({ id }) => grant(call.world, inviter, 'lesson', id, { how: 'unlocked' }))
  else grant(call.world, inviter, 'chapter', chapter, { how: 'unlocked' })
}

function common(call: Call, id: number) {
  const viewer = accountOfToken(call.world, call.token)?.id ?? 0
  return { id, unlock_num: 60 + (id % 37) + (visits(call.world).get(`${viewer} ${id}`)?.size ?? 0) }
}

function chapterRow(call: Call, chapter: Chapter) {
  const viewer = accountOfToken(call.world, call.token)
  const { id, name, course_id, exam_num } = chapter
  return {
    ...common(call, id),
    course_id,
    name,
    type: 1,
    status: isUnlocked(call, chapter) ? 1 : 0,
    done_num: viewer ? (doneNumbers(call.world, viewer.id).get(id) ?? 0) : 0,
    exam_num,
  }
}

const videoRow = (call: Call, chapter: VideoChapter) => ({
  ...common(call, chapter.id),
  course_id: chapter.lessons[0]!.course_id,
  name: chapter.name,
  type: 3,
  status: isChapterOpen(call, chapter) ? 1 : 0,
  view_rate: chapterRate(call, chapter),
})

function viewerInfo(call: Call) {
  const { id: mid = 0, nickname = '' } = accountOfToken(call.world, call.token) ?? {}
  return { mid, nickname }
}

get('index', 'free/index', call => {
  countVisit(call)
  return {
    info: {
      ...viewerInfo(call),
      exam_course_id: bank.id,
      video_course_id: shownCourse.id,
      applet_left_icon: '/service/media/banner-3.png',
      applet_right_icon: '/service/media/banner-4.png',
      left_icon_url: '/pages1/free/testSite',
      right_icon_url: '/pages/group/group',
      left_name: '考点资料',
      right_name: '每日一练',
      applet_left_url: '/pages1/free/testSite',
      applet_right_url: '/pages1/aDailyPractice/aDailyPractice',
    },
    exams: shownChapters.map(chapter => chapterRow(call, chapter)),
    videos: shownVideos.map(video => videoRow(call, video)),
  }
})

const leaves = (chapter: Chapter): Chapter[] =>
  chapter.children.length ? chapter.children.flatMap(leaves) : [chapter]

get('index', 'free/more', call => {
  const course_id = call.number('id')
  const course = courseById(course_id)
  if (!course && course_id !== shownCourse.id) throw new Refuse('课程不存在')
  return {
    info: { ...viewerInfo(call), course_id, text: '，和好友一起免费学' },
    lists: course
      ? course.chapters.flatMap(leaves).map(chapter => chapterRow(call, chapter))
      : shownCourse.chapters.map(chapter => videoRow(call, chapter)),
  }
})
