import { get, perWorld, Refuse, type Call } from '../core'
import { accountOfToken, accounts } from './accounts'
import { isUnlocked } from './courses'
import { chapterById, courseById, type Chapter } from './courses/banks'
import { grant, hasOpened } from './ownership'
import { doneNumbers } from './questions/records'

const bank = courseById(101)!
/** Two open chapters and two that friends open. */
const shownChapters = [10111, 1015, 10113, 1013].map(id => chapterById(id)!)

const videoCourse = 11002
const videos = [
  { id: 110021, name: '无菌技术操作演示', isOpen: true, view_rate: 100 },
  { id: 110022, name: '静脉输液操作演示', isOpen: true, view_rate: 35 },
  { id: 110023, name: '心肺复苏操作演示', isOpen: false, view_rate: 0 },
  { id: 110024, name: '吸痰操作演示', isOpen: false, view_rate: 0 },
]

/** Who has followed a link: by whose it is and the chapter it is for, such as "1001 1013". */
const visits = perWorld(() => new Map<string, Set<number>>())

/** A friend's visit opens the chapter to whoever sent the link. Everybody can help once, and nobody themselves. */
function countVisit(call: Call): void {
  const visitor = accountOfToken(call.world, call.token)
  const inviter = accounts(call.world).find(({ id }) => id === call.number('sid'))
  const chapter = call.number('cid')
  const isVideo = videos.some(({ id }) => id === chapter)
  if (!visitor || !inviter || visitor === inviter || !(isVideo || chapterById(chapter))) return
  const key = `${inviter.id} ${chapter}`
  const all = visits(call.world)
  all.set(key, new Set(all.get(key)).add(visitor.id))
  grant(call.world, inviter, isVideo ? 'lesson' : 'chapter', chapter, { how: 'unlocked' })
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

const videoRow = (call: Call, { id, name, isOpen, view_rate }: (typeof videos)[number]) => ({
  ...common(call, id),
  course_id: videoCourse,
  name,
  type: 3,
  status: isOpen || hasOpened(call, 'lesson', id) ? 1 : 0,
  view_rate,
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
      video_course_id: videoCourse,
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
    videos: videos.map(video => videoRow(call, video)),
  }
})

const leaves = (chapter: Chapter): Chapter[] =>
  chapter.children.length ? chapter.children.flatMap(leaves) : [chapter]

get('index', 'free/more', call => {
  const course_id = call.number('id')
  const course = courseById(course_id)
  if (!course && course_id !== videoCourse) throw new Refuse('课程不存在')
  return {
    info: { ...viewerInfo(call), course_id, text: '，和好友一起免费学' },
    lists: course
      ? course.chapters.flatMap(leaves).map(chapter => chapterRow(call, chapter))
      : videos.map(video => videoRow(call, video)),
  }
})
