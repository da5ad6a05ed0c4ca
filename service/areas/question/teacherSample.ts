import { timeFormat } from '@/utils/dates'
import { members } from '../../data/comments'
import { lessonQuestions } from '../../data/friendNotes'
import { videoIdOf } from '../lessons/courses'
import { questionId } from './records'
import { talkedLesson } from './talk/sample'

/** A question to the teachers. */
export interface AskedQuestion {
  _id: string
  member_id: number
  nickname: string
  avatar: string
  content: string
  images: string[]
  create_time: string
  update_time: string
  /** 1: about a question of a bank, 2: about a lesson; `obj_id` is its id, or that of the lesson's film. */
  type: 1 | 2
  obj_id: number
  answer?: { content: string; images: string[]; teacher_avatar: string; update_time: string }
  /** The person who asked has seen the answer. */
  isRead?: boolean
  /** How many people without an account have urged an answer, and have thanked for it. */
  urges: number
  helps: number
  /** The same for people with an account: when they have urged it, and whether they have seen the answer. */
  urgedBy: Map<number, { update_time: string; isRead: boolean }>
  helped: Set<number>
}

export const timeAgo = (days = 0) => timeFormat(Date.now() / 1000 - days * 86_400)

const student = { member_id: 1001, nickname: '林小雨', avatar: '' }
const personOf = (row: number) => {
  const { id: member_id, ...author } = members[row % members.length]!
  return { ...author, member_id }
}

const answerOf = (content: string, days: number, images: string[] = []) => ({
  content,
  images,
  teacher_avatar: '/service/media/avatar-1.png',
  update_time: timeAgo(days),
})

/** Asked so many days ago, about a question of the first chapter unless something else is given. */
const asked = (
  days: number,
  given: Partial<AskedQuestion> &
    Pick<AskedQuestion, '_id' | 'member_id' | 'nickname' | 'avatar' | 'content'>,
): AskedQuestion => ({
  images: [],
  create_time: timeAgo(days),
  update_time: given.answer?.update_time ?? timeAgo(days),
  type: 1,
  obj_id: questionId(10111, 1),
  urges: 0,
  helps: 0,
  urgedBy: new Map(),
  helped: new Set(),
  ...given,
})

/** Enough questions about one lesson for a second page. */
const aboutLesson = () =>
  Array.from({ length: 51 }, (_, row) =>
    asked(row + 1, {
      ...personOf(row),
      _id: `qa-lesson-${row + 1}`,
      content: lessonQuestions[row % lessonQuestions.length]!,
      type: 2,
      obj_id: videoIdOf({ id: talkedLesson }),
      urges: row % 7,
      ...(row % 3
        ? {}
        : { answer: answerOf('<p>请看本节讲义第二部分，表格里有完整的对比。</p>', row), helps: row + 2 }),
    }),
  )

const doubts = [
  '解析里说先评估再诊断，可是这题的选项把诊断排在前面，是题目有误吗？',
  '为什么这里不能选“既往史”？',
  '主观资料和客观资料总是分不清，有没有好记的办法？',
  '护理目标的陈述对象到底是病人还是护士？',
]

/** The sample student's own questions: one is answered, and enough are waiting for a second page. */
const ofStudent = () => [
  asked(4, {
    ...student,
    _id: 'qa-own-0',
    content: '“病人主诉头晕”是主观资料，那测出来的血压偏低呢？两个放在一起时诊断依据写哪个？',
    images: ['/service/media/question-temperature.png', '/service/media/question-injection.png'],
    obj_id: questionId(10111, 2),
    urges: 2,
    helps: 5,
    answer: answerOf('<p>血压值是<b>客观资料</b>。两者都可以作为诊断依据，书写时先主观、后客观。</p>', 1, [
      '/service/media/question-heart.png',
    ]),
  }),
  ...Array.from({ length: 21 }, (_, row) =>
    asked(row + 5, {
      ...student,
      _id: `qa-own-${row + 1}`,
      content: doubts[row % doubts.length]!,
      obj_id: questionId(10111, (row % 10) + 3),
      urges: row % 3,
    }),
  ),
]

/** The newest first. */
export function askedAtFirst(): AskedQuestion[] {
  const urgedByStudent = (days: number) => new Map([[1001, { update_time: timeAgo(days), isRead: false }]])
  return [
    asked(6, {
      ...personOf(1),
      _id: 'qa-1',
      content: '老师，为什么不选人的基本需要层次论？评估的时候不也是按它来收集资料的吗？',
      urges: 2,
      helps: 18,
      urgedBy: urgedByStudent(5.5),
      answer: answerOf(
        '<p>需要层次论告诉我们<b>评估什么</b>，系统论告诉我们各个步骤<b>怎样连成一个整体</b>。题目问的是“工作框架”，所以选系统论。</p>',
        5,
      ),
    }),
    asked(1, {
      ...personOf(4),
      _id: 'qa-2',
      content: '四个理论基础里，哪一个最常考？',
      urges: 1,
      urgedBy: urgedByStudent(0.5),
    }),
    ...ofStudent(),
    ...aboutLesson(),
  ]
}
