import { cover, soldCourse, type CatalogueCourse } from '../courses/catalogue'

/** The films behind the lessons, by their id at the video service. */
export const films = {
  /** In pieces, in three qualities. Each file can also be played as a whole: the pieces lie behind its index. */
  'vod-infusion': {
    encrypt: 'HLSEncryption',
    file: 'infusion/sd.mp4',
    qualities: ['FD', 'LD', 'SD'],
    length: 310,
  },
  'vod-ward': { encrypt: 'AliyunVoDEncryption', file: 'lesson.mp4', length: 20 },
  'vod-infusion-file': { encrypt: '', file: 'infusion/ld.mp4', length: 310 },
  'vod-upright': { encrypt: '', file: 'upright.mp4', length: 20, isUpright: true },
} satisfies Record<string, Film>

export interface Film {
  encrypt: string
  file: string
  qualities?: string[]
  length: number
  isUpright?: boolean
}
type FilmId = keyof typeof films

export interface Lesson {
  id: number
  course_id: number
  name: string
  film: FilmId
  /** How many seconds can be seen without buying. Without it the lesson is open to everybody. */
  trial?: number
  exam_num: number
}

export interface Chapter {
  id: number
  name: string
  section_no: number
  section_name: string
  lessons: Lesson[]
}

export interface VideoCourse extends CatalogueCourse {
  isSoldByLesson: boolean
  chapters: Chapter[]
}

type LessonSketch = [name: string, film: FilmId, more?: { trial?: number; exam_num?: number }]
type ChapterSketch = [name: string, section: string, lessons: LessonSketch[]]

const withSections: ChapterSketch[] = [
  [
    '静脉输液与输血',
    '基础护理技术',
    [
      ['周围静脉输液：从核对到拔针', 'vod-infusion', { exam_num: 5 }],
      ['输液故障的排除', 'vod-ward', { exam_num: 5 }],
      ['输液反应的识别与处理', 'vod-infusion-file', { trial: 60, exam_num: 5 }],
      ['静脉输血与输血反应', 'vod-infusion', { trial: 0, exam_num: 5 }],
      ['床旁演示：调节滴速（竖屏）', 'vod-upright'],
    ],
  ],
  [
    '注射给药',
    '基础护理技术',
    [
      ['皮内注射与药物过敏试验', 'vod-infusion-file', { trial: 30, exam_num: 5 }],
      ['皮下注射和肌内注射的部位与进针角度，以及怎样减轻病人的疼痛', 'vod-ward', { trial: 0 }],
    ],
  ],
  [
    '心肺复苏',
    '急危重症护理',
    [
      ['成人心肺复苏的流程', 'vod-infusion', { trial: 60 }],
      ['除颤仪的使用', 'vod-ward', { trial: 0 }],
    ],
  ],
]

const plain: ChapterSketch[] = [
  ['生命体征的评估', '', [['体温、脉搏、呼吸与血压的测量', 'vod-infusion']]],
  ['2027年新增考点（录制中）', '', []],
]

function chapters(course_id: number, sketches: ChapterSketch[]): Chapter[] {
  const sections = [...new Set(sketches.map(([, section]) => section))]
  return sketches.map(([name, section, lessons], row) => {
    const id = course_id * 10 + row + 1
    return {
      id,
      name,
      section_no: section ? sections.indexOf(section) + 1 : 0,
      section_name: section,
      lessons: lessons.map(([name, film, more], index) => {
        return { id: id * 10 + index + 1, course_id, name, film, exam_num: 0, ...more }
      }),
    }
  })
}

/** Courses that cost nothing: one with sections, and one that is a plain list. */
export const freeCourses: VideoCourse[] = [
  { id: 701, title: '护考入门公开课', sketches: withSections },
  { id: 702, title: '考前十五分钟：生命体征', sketches: plain },
].map(({ id, title, sketches }, index) => ({
  ...{ id, title, index, type: 4, temp_type: 2, price: '0.00', cover_img: cover(index + 2) },
  isSoldByLesson: false,
  chapters: chapters(id, sketches),
}))

const made = new Map(freeCourses.map(course => [course.id, course]))

/** Courses with tests have sections, and their lessons are also sold one by one. The others are a plain list. */
export function videoCourse(id: number): VideoCourse | undefined {
  if (made.has(id)) return made.get(id)
  const sold = soldCourse(id)
  if (!sold || (sold.type !== 3 && sold.type !== 4)) return undefined
  const isSoldByLesson = sold.type === 4
  const course = { ...sold, isSoldByLesson, chapters: chapters(id, isSoldByLesson ? withSections : plain) }
  made.set(id, course)
  return course
}

/** Each id is that of what is above it (course, chapter, lesson, video) and one more digit. */
const above = (id: number) => Math.floor(id / 10)

export const chapterOf = (id: number): Chapter | undefined =>
  videoCourse(above(id))?.chapters.find(chapter => chapter.id === id)

export const lessonOf = (id: number): Lesson | undefined =>
  chapterOf(above(id))?.lessons.find(lesson => lesson.id === id)

export const lessonsOf = ({ chapters }: VideoCourse) => chapters.flatMap(({ lessons }) => lessons)

/** The record of a lesson's film has an id of its own. */
export const videoIdOf = ({ id }: Pick<Lesson, 'id'>) => id * 10 + 7
export const lessonOfVideo = (id: number) => lessonOf(above(id))
