import type { UnlockOptions } from '@/areas/courses/types'
import { Refuse, type Call } from '../../core'
import { subjects } from '../account/subjectTree'

/** Only chapters without children hold questions of their own. */
export interface Chapter {
  id: number
  name: string
  course_id: number
  exam_num: number
  /** Opens when its course is unlocked or bought. */
  locked: boolean
  /** Practised on a web page of its own. */
  isEnglish: boolean
  children: Chapter[]
}

/** A question bank. */
export interface Course {
  id: number
  title: string
  subject_id: number
  /** 0: the course itself is for sale. */
  basic_type: number
  /** 6: its chapters are mock exams. */
  type?: 6
  /** The older pages show its chapters as a plain list, not as a tree. */
  isPlain?: boolean
  /** Parts of a book with the number of chapters in each, in order; a plain list is grouped by them. */
  sections?: [name: string, chapters: number][]
  unlock: UnlockOptions
  chapters: Chapter[]
}

/** A chapter: its name with the number of questions and what is special, or with its sub-chapters. */
type Sketch =
  [name: string, exam_num: number, special?: 'locked' | 'english'] | [name: string, children: Sketch[]]

/** The n-th chapter of something has its id with n behind it: 101 has 1011, and that has 10111. */
function chapters(course_id: number, sketches: Sketch[], parent = course_id): Chapter[] {
  return sketches.map(([name, content, special], index) => {
    const id = parent * 10 + index + 1
    const children = typeof content === 'number' ? [] : chapters(course_id, content, id)
    const exam_num = typeof content === 'number' ? content : total(children, chapter => chapter.exam_num)
    return {
      id,
      name,
      course_id,
      exam_num,
      locked: special === 'locked',
      isEnglish: special === 'english',
      children,
    }
  })
}

export const total = <T>(list: T[], value: (item: T) => number) =>
  list.reduce((sum, item) => sum + value(item), 0)

export const courses: Course[] = [
  {
    id: 101,
    title: '专业实务',
    subject_id: 11,
    basic_type: 11,
    isPlain: true,
    sections: [
      ['护理基础与常见疾病', 4],
      ['法规与人文', 1],
    ],
    unlock: { code_unlock: 1, evaluate_unlock: 1 },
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
    unlock: { buy_unlock: 1, code_unlock: 1, evaluate_unlock: 1, activity_unlock: 1, vip_id: 2 },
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
      unlock: { buy_unlock: 1, code_unlock: 1 },
      chapters: chapters(id * 10 + 1, [
        ['基础知识', 20],
        ['相关专业知识', 20],
        ['专业知识', 20, 'locked'],
        ['专业实践能力', 20, 'locked'],
      ]),
    })),
]

const bought: UnlockOptions = { buy_unlock: 1, code_unlock: 1 }

/** Banks that only the older pages open. */
export const olderBanks: Course[] = [
  {
    id: 103,
    title: '护士资格考前模拟题库',
    subject_id: 11,
    basic_type: 0,
    type: 6,
    isPlain: true,
    unlock: bought,
    chapters: chapters(103, [
      ['专业实务模拟卷', 12],
      ['实践能力模拟卷', 120],
      ['护理专业英语', 10, 'english'],
      ['考前密卷（尚未发布）', 0],
    ]),
  },
  {
    id: 105,
    title: '护士资格冲刺套卷',
    subject_id: 0,
    basic_type: 0,
    type: 6,
    isPlain: true,
    unlock: bought,
    chapters: chapters(105, [['冲刺卷（一）', 20]]),
  },
  {
    id: 104,
    title: '2027版新题（整理中）',
    subject_id: 11,
    basic_type: 0,
    isPlain: true,
    unlock: bought,
    chapters: [],
  },
]

/** Picture questions belong to no subject: they are found among the featured collections. */
export const collections: Course[] = [
  {
    id: 901,
    title: '图说内科护理',
    subject_id: 0,
    basic_type: 0,
    unlock: { buy_unlock: 1, code_unlock: 1, evaluate_unlock: 1 },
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
    unlock: { code_unlock: 1 },
    chapters: chapters(902, [
      ['注射部位', 2],
      ['心腔与瓣膜', 3, 'locked'],
    ]),
  },
]

export const topics = [
  '基础知识',
  '相关专业知识',
  '专业知识',
  '专业实践能力',
  '历年真题',
  '高频考点',
  '易混知识点',
  '考前冲刺',
]

/** Each subject has a question bank on each topic. The ids that are left out belong to courses of other kinds. */
const topicBanks: Course[] = subjects.flatMap(subject =>
  topics.map((topic, row) => {
    const id = subject.id * 1000 + row * 4 + 1
    return {
      id,
      title: `${subject.title}${topic}章节题库`,
      subject_id: subject.id,
      basic_type: 0,
      unlock: { buy_unlock: 1, code_unlock: 1, evaluate_unlock: 1, activity_unlock: 1 },
      chapters: chapters(id, [
        [`${topic}精选`, 20],
        [
          `${topic}分章练习`,
          [
            ['生命活动的基本需要', 20],
            ['循环与呼吸', 20, 'locked'],
          ],
        ],
        [`${topic}综合模拟`, 20, 'locked'],
      ]),
    }
  }),
)

/** On every other topic there are mock exams, too. */
const mockBanks = subjects.flatMap(subject =>
  topics.flatMap((topic, row): Course[] => {
    if (row % 2 === 0) return []
    const id = subject.id * 1000 + row * 4 + 3
    const papers = chapters(id, [
      [`${topic}模考卷（一）`, 20],
      [`${topic}模考卷（二）`, 20],
    ])
    const title = `${subject.title}${topic}模考套卷`
    return [{ id, title, subject_id: subject.id, basic_type: 0, type: 6, unlock: bought, chapters: papers }]
  }),
)

export const allCourses = [...courses, ...olderBanks, ...collections, ...topicBanks, ...mockBanks]

const withChildren = (chapter: Chapter): Chapter[] => [chapter, ...chapter.children]
const chaptersById = new Map(
  allCourses.flatMap(course => course.chapters.flatMap(withChildren)).map(chapter => [chapter.id, chapter]),
)

export function chapterById(id: number | string): Chapter | undefined {
  return chaptersById.get(Number(id))
}

export function requiredChapter(call: Call, field = 'chapter_id'): Chapter {
  const chapter = chapterById(call.required(field))
  if (!chapter) throw new Refuse('章节不存在')
  return chapter
}

export function courseById(id: number | string): Course | undefined {
  return allCourses.find(course => course.id === Number(id))
}
