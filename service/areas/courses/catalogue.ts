import type { Call } from '../../core'
import { userOf } from '../account/accounts'
import { subjectOf } from '../account/subjects'
import { subjects } from '../account/subjectTree'
import { collections, courses, olderBanks, topics } from './banks'
import { beginWith, giveAway, rightTo } from '../shop/ownership'

/** A course as it is sold. */
export interface CatalogueCourse {
  id: number
  title: string
  /** 1, 2 and 6 are question banks, 3 and 4 video courses, 7 are e-books. */
  type: number
  /** 1: a question bank whose chapters are a plain list. */
  temp_type: number
  /** Its place in the catalogue of its subject. */
  index: number
  cover_img: string
  price: string
}

/** Every topic is sold in each of these editions. Where an edition has two forms, they alternate between the topics. */
const editions: { price: string; of: [name: string, type: number][] }[] = [
  {
    price: '98.00',
    of: [
      ['章节题库', 1],
      ['章节题库', 2],
    ],
  },
  { price: '299.00', of: [['精讲课', 3]] },
  {
    price: '39.90',
    of: [
      ['速记手册', 7],
      ['模考套卷', 6],
    ],
  },
  { price: '199.00', of: [['直播课', 4]] },
]

export const cover = (number: number) => `/service/media/cover-${(number % 8) + 1}.png`

/** The place of the one that costs nothing. */
const free = 5

const chapterBanks = [...courses, ...olderBanks]

function makeCatalogue({ id: subject, title }: { id: number; title: string }): CatalogueCourse[] {
  const banks = chapterBanks.filter(({ subject_id }) => subject_id === subject)
  return topics.flatMap((topic, row) =>
    editions.map(({ price, of }, column) => {
      const [name, type] = of[row % of.length]!
      const index = row * editions.length + column
      // The question banks that have chapters stand among the ones that the sample users own.
      const bank = column === 0 && row >= 3 ? banks[row - 3] : undefined
      return {
        id: bank?.id ?? subject * 1000 + index + 1,
        title: bank?.title ?? `${title}${topic}${name}`,
        type: bank?.type ?? type,
        temp_type: bank?.isPlain ? 1 : 2,
        index,
        cover_img: cover(index),
        price: index === free ? '0.00' : price,
      }
    }),
  )
}

export const isVideo = ({ type }: { type: number }) => type === 3 || type === 4

const bySubject = new Map(subjects.map(subject => [subject.id, makeCatalogue(subject)]))
for (const catalogue of bySubject.values()) giveAway('course', catalogue[free]!.id)
export const catalogueOf = (call: Call) => bySubject.get(subjectOf(call).id) ?? []

/** Courses that are handed out by a code, whatever subject somebody has chosen. */
export const gifts: CatalogueCourse[] = ['护士执业资格考试·系统精讲班', '主管护师·私塾班'].map(
  (title, row) => {
    return {
      id: 801 + row,
      title,
      type: 3,
      temp_type: 2,
      index: 32 + row,
      cover_img: cover(row),
      price: '399.00',
    }
  },
)

/** Picture questions are sold like other question banks. The second collection costs nothing, but has to be ordered. */
const pictureBanks = collections.map(({ id, title }, row): CatalogueCourse => {
  const price = row === 1 ? '0.00' : '19.90'
  return { id, title, type: 1, temp_type: 2, index: 40 + row, cover_img: cover(row + 4), price }
})

/** Every course that can be had, whatever its subject. */
export const soldCourses = () => [...[...bySubject.values()].flat(), ...gifts, ...pictureBanks]
export const soldCourse = (id: number) => soldCourses().find(course => course.id === id)

/** The sample users own the courses from this place on. Those before it are for sale. */
const firstOwned = 11
/** One of them is no longer valid. */
const expired = 13

beginWith(({ im_account }) => {
  // Users who belong to no class own nothing at first.
  if (!im_account) return []
  const own = [...bySubject.values()].flat().filter(({ index }) => index >= firstOwned)
  return [
    ['class', ownClass.id, { since: 0, until: Infinity }],
    ...own.map(({ id, index }) => {
      const until = index === expired ? 0 : Date.now() + 150 * 86_400_000
      // In a question bank with chapters, only the free chapters are open at first. The others can be unlocked.
      const how = chapterBanks.some(bank => bank.id === id) ? 'free' : 'bought'
      return ['course', id, { how, since: 0, until }] as const
    }),
  ]
})

/** The user's courses in the chosen subject and those from a code, the newest first; also what has run out. */
export function ownCourses(call: Call): CatalogueCourse[] {
  userOf(call)
  const since = ({ id }: CatalogueCourse) => rightTo(call, 'course', id)?.since ?? -1
  return [...catalogueOf(call), ...gifts]
    .filter(course => since(course) >= 0)
    .sort((one, other) => since(other) - since(one))
}

const seasons = ['2026年', '2027年', '晚间']
const classNames = [
  '全程通关班',
  '冲刺提分班',
  '考前押题班',
  '零基础直达班',
  '周末集训班',
  '名师签约班',
  '错题精练班',
]
/** The class packages for sale. */
export const classes = seasons.flatMap((season, row) =>
  classNames.map((name, column) => ({ id: row * classNames.length + column + 1, name: season + name })),
)
/** The class package that the sample users belong to. */
export const ownClass = { ...classes[0]!, cover_img: cover(2), video_course_num: 3, exam_course_num: 2 }
