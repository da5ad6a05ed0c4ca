import { answers, members, remarks } from '../../../data/comments'
import { friendNotes, hospitals, lessonNotes } from '../../../data/friendNotes'
import { student } from '../../account/accounts'
import { questionId } from '../records'

/** A comment on a question, or a reply to one. */
export interface Contribution {
  id: number
  exam_id: number
  member_id: number
  nickname: string
  avatar: string
  isAnonymous: boolean
  content: string
  /** In seconds. */
  time: number
  /** Likes of people who have no account here, and of those who have. */
  likes: number
  likedBy: Set<number>
  /** The comment that a reply stands under, and whom it answers. */
  under?: number
  answered?: string
}

export interface Note {
  id: number
  member_id: number
  nickname: string
  avatar: string
  unit_school?: string
  /** The question, or the lesson. */
  exam_id: number
  lesson_id?: number
  content: string
  /** In seconds. */
  time: number
  /** Others read it too. */
  isShared: boolean
  likes: number
  likedBy: Set<number>
  replies: { id: number; member_id: number; nickname: string; content: string }[]
}

const nursingProcess = 10111
const exam = (n: number) => questionId(nursingProcess, n)

/** How many comments a question has. */
const numbers: Record<number, number> = { 1: 45, 2: 24, 3: 6, 5: 3, 7: 21, 9: 2 }
/** The number that is told for a question with very many comments. Only some of them exist. */
export const totals: Record<number, number> = { [exam(3)]: 15_000 }

const ago = (minutes: number) => Math.floor(Date.now() / 1000) - minutes * 60
const pick = <T>(list: T[], n: number) => list[n % list.length]!

export function contributions(): Contribution[] {
  const all: Contribution[] = []
  const say = (exam_id: number, said: Partial<Contribution> & { content: string }, n: number) => {
    const { id: member_id, ...author } = pick(members, n * 5 + exam_id)
    const common = { isAnonymous: false, likes: 0, likedBy: new Set<number>() }
    const one = {
      id: all.length + 1,
      exam_id,
      member_id,
      ...author,
      time: ago(n * 97 + 3),
      ...common,
      ...said,
    }
    all.push(one)
    return one
  }
  for (const [n, count] of Object.entries(numbers)) {
    for (let k = 0; k < count; k++)
      say(exam(+n), { content: pick(remarks, k + +n), likes: Math.max(0, 60 - k * 3) }, k)
  }
  // The most liked comment on the first question has many replies. The next one is the sample student's own.
  const [first, second] = all as [Contribution, Contribution]
  for (let k = 0; k < 12; k++)
    say(
      first.exam_id,
      { content: pick(answers, k), under: first.id, answered: first.nickname, likes: k % 4 },
      k,
    )
  const own = {
    member_id: student,
    nickname: '林小雨',
    avatar: '',
    content: '系统论对应框架，这样记就不会混了。',
  }
  Object.assign(second, own)
  return all
}

const ownNotes = () =>
  [
    { n: 3, content: '客观资料：看得见、测得出的；主观资料：只有病人自己能说出来的。', time: ago(3000) },
    {
      n: 7,
      content:
        '护理目标的五个要点：\n1. 主语是病人或病人身体的一部分；\n2. 具体，可以测量和评价；\n3. 一个目标只针对一个护理诊断；\n4. 在护理措施所能解决的范围内；\n5. 要有病人和家属参与，不是护士一个人定的。',
      time: ago(900),
    },
    { n: 7, content: '第三次做错，漏了E。', time: ago(200) },
    { n: 12, content: '四个词：对象、决策、职责、变化。', time: ago(5000) },
  ].map(({ n, ...note }) => ({
    ...note,
    exam_id: exam(n),
    member_id: student,
    nickname: '林小雨',
    avatar: '',
    isShared: false,
    likes: 0,
  }))

/** How many people have left a note on the first question. */
const friends = 25

const othersNotes = () =>
  Array.from({ length: friends }, (_, n) => {
    const { id: member_id, ...author } = pick(members, n)
    return {
      ...author,
      member_id,
      unit_school: pick(hospitals, n),
      exam_id: exam(1),
      content: pick(friendNotes, n),
      time: ago(n * 613 + 40),
      isShared: true,
      likes: Math.max(0, 36 - n * 4),
    }
  })

/** The lesson that people talk about, and what they noted there: one row more than a page. */
export const talkedLesson = 1100411
const notesOnLesson = () =>
  lessonNotes.map((content, n) => {
    const { id: member_id, ...author } = pick(members, n + 2)
    return {
      ...author,
      member_id,
      unit_school: pick(hospitals, n + 1),
      exam_id: 0,
      lesson_id: talkedLesson,
      content,
      time: ago(n * 347 + 12),
      isShared: true,
      likes: n % 3 ? 24 - n * 2 : 0,
    }
  })

export const notes = (): Note[] =>
  [...ownNotes(), ...othersNotes(), ...notesOnLesson()].map((note, index) => {
    const id = index + 1
    const { id: member_id, nickname } = pick(members, index + 3)
    const isAnswered = note.isShared && index % 6 === 4
    const replies = isAnswered ? [{ id: 9000 + id, member_id, nickname, content: pick(answers, index) }] : []
    return { ...note, id, likedBy: new Set<number>(), replies }
  })
