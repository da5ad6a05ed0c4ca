import type { ChapterReply, CourseChapter, UnlockOptions } from '../../src/areas/courses/types'
import { Done, get, post, Refuse, type Call } from '../core'
import { accountOfToken, userOf } from './accounts'
import { hasOpened, own } from './ownership'
import { doneNumbers } from './questions/records'
import { guests, subjectTree } from './subjects'

export const subjects = subjectTree.flatMap(category => category.children)

/** Only chapters without children hold questions of their own. */
export interface Chapter {
  id: number
  name: string
  course_id: number
  exam_num: number
  /** Opens when its course is unlocked or bought. */
  locked: boolean
  children: Chapter[]
}

/** A question bank. */
export interface Course {
  id: number
  title: string
  subject_id: number
  /** 0: the course itself is for sale. */
  basic_type: number
  unlock: UnlockOptions
  chapters: Chapter[]
}

/** Name, number of questions and whether it is locked; or name and sub-chapters. */
type Sketch = [name: string, exam_num: number, locked?: 'locked'] | [name: string, children: Sketch[]]

/** The n-th chapter of something has its id with n behind it: 101 has 1011, and that has 10111. */
function chapters(course_id: number, sketches: Sketch[], parent = course_id): Chapter[] {
  return sketches.map(([name, content, locked], index) => {
    const id = parent * 10 + index + 1
    const children = typeof content === 'number' ? [] : chapters(course_id, content, id)
    const exam_num = typeof content === 'number' ? content : total(children, chapter => chapter.exam_num)
    return { id, name, course_id, exam_num, locked: locked === 'locked', children }
  })
}

const total = <T>(list: T[], value: (item: T) => number) => list.reduce((sum, item) => sum + value(item), 0)

export const courses: Course[] = [
  {
    id: 101,
    title: '专业实务',
    subject_id: 11,
    basic_type: 11,
    unlock: { buy_unlock: 0, code_unlock: 1, evaluate_unlock: 1, activity_unlock: 0, vip_id: '' },
    chapters: chapters(101, [
      [
        '基础护理知识和技能',
        [
          ['护理程序', 12],
          ['医院和住院环境', 1],
          ['病人的卧位和安全的护理', 20, 'locked'],
          ['医院内感染的预防和控制', 0],
        ],
      ],
      ['循环系统疾病病人的护理', 2000],
      ['消化系统疾病病人的护理', 30, 'locked'],
      ['呼吸系统疾病病人的护理', 0],
      ['法规与护理管理、护理伦理以及人际沟通的综合练习', 15],
    ]),
  },
  {
    id: 102,
    title: '实践能力',
    subject_id: 11,
    basic_type: 0,
    unlock: { buy_unlock: 1, code_unlock: 1, evaluate_unlock: 1, activity_unlock: 1, vip_id: 1 },
    chapters: chapters(102, [
      [
        '妊娠、分娩和产褥期疾病病人的护理',
        [
          ['妊娠期妇女的护理', 18],
          ['分娩期妇女的护理', 16, 'locked'],
          ['产褥期妇女的护理', 14, 'locked'],
        ],
      ],
      ['新生儿和新生儿疾病的护理', 24],
      ['损伤、中毒病人的护理', 22, 'locked'],
    ]),
  },
  ...subjects
    .filter(({ id }) => id !== 11)
    .map(({ id, title }) => ({
      id: id * 10 + 1,
      title: `${title}章节题库`,
      subject_id: id,
      basic_type: id,
      unlock: { buy_unlock: 1, code_unlock: 1, evaluate_unlock: 0, activity_unlock: 0, vip_id: '' as const },
      chapters: chapters(id * 10 + 1, [
        ['基础知识', 20],
        ['相关专业知识', 20],
        ['专业知识', 20, 'locked'],
        ['专业实践能力', 20, 'locked'],
      ]),
    })),
]

/** Picture questions belong to no subject: they are found among the featured collections. */
export const collections: Course[] = [
  {
    id: 901,
    title: '图说内科护理',
    subject_id: 0,
    basic_type: 0,
    unlock: { buy_unlock: 1, code_unlock: 1, evaluate_unlock: 1, activity_unlock: 0, vip_id: '' },
    chapters: chapters(901, [
      ['心电图识读', 3],
      [
        '生命体征与心脏',
        [
          ['体温单', 2],
          ['心脏的结构', 3, 'locked'],
        ],
      ],
      ['影像检查', 0],
    ]),
  },
  {
    id: 902,
    title: '图说操作技术与解剖基础知识',
    subject_id: 0,
    basic_type: 0,
    unlock: { buy_unlock: 0, code_unlock: 1, evaluate_unlock: 0, activity_unlock: 0, vip_id: '' },
    chapters: chapters(902, [
      ['注射部位', 2],
      ['心腔与瓣膜', 3, 'locked'],
    ]),
  },
]

const allCourses = [...courses, ...collections]

const withChildren = (chapter: Chapter): Chapter[] => [chapter, ...chapter.children]
const chaptersById = new Map(
  allCourses.flatMap(course => course.chapters.flatMap(withChildren)).map(chapter => [chapter.id, chapter]),
)

export function chapterById(id: number | string): Chapter | undefined {
  return chaptersById.get(Number(id))
}

export function courseById(id: number | string): Course | undefined {
  return allCourses.find(course => course.id === Number(id))
}

export function isUnlocked(call: Call, { locked, id, course_id }: Chapter): boolean {
  return !locked || hasOpened(call, 'course', course_id) || hasOpened(call, 'chapter', id)
}

/** The subject a call is about: the chosen one, or the first one for newcomers. */
export function subjectOf(call: Call): number {
  const { basic_type } = accountOfToken(call.world, call.token) ?? guests(call.world)
  return Number(basic_type) || subjects[0]!.id
}

/** A course's chapter tree as the user sees it. */
export function chapterTree(call: Call, course: Course): CourseChapter[] {
  const user = accountOfToken(call.world, call.token)
  const done = user ? doneNumbers(call.world, user.id) : new Map<number, number>()
  const node = (chapter: Chapter): CourseChapter => {
    const children = chapter.children.map(node)
    return {
      id: chapter.id,
      name: chapter.name,
      course_id: chapter.course_id,
      buy_status: isUnlocked(call, chapter) ? 1 : 0,
      done_num: children.length ? total(children, child => child.done_num) : (done.get(chapter.id) ?? 0),
      exam_num: chapter.exam_num,
      children,
    }
  }
  return course.chapters.map(node)
}

function requiredCourse(call: Call): Course {
  const course = courseById(call.required('id'))
  if (!course) throw new Refuse('课程不存在')
  return course
}

get('third', 'unlock/chapter', (call): ChapterReply => {
  const course = requiredCourse(call)
  return { lists: chapterTree(call, course), unlock: course.unlock }
})

/** Opens every course, as often as it is typed. */
const activationCode = 'QUILLON2025'

post('third', 'unlock/code', call => {
  userOf(call)
  const course = requiredCourse(call)
  if (call.required('code_no').trim() !== activationCode) throw new Refuse('激活码错误或已被使用')
  own(call, 'course', course.id, { how: 'unlocked' })
  return new Done('解锁成功')
})

post('third', 'unlock/evaluate', call => {
  userOf(call)
  own(call, 'course', requiredCourse(call).id, { how: 'unlocked' })
  return new Done('感谢您的好评，全部章节已解锁')
})
