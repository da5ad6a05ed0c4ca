import { timeFormat } from '@/utils/dates'
import { get, paged, perWorld } from '../../core'
import { members } from '../../data/comments'
import { lessonQuestions } from '../../data/friendNotes'
import { videoIdOf } from '../lessons/courses'
import { questionId } from './records'
import { talkedLesson } from './talk/sample'

/** A question to the teachers. */
export interface TeacherQuestion {
  _id: string
  member_id: number
  nickname: string
  avatar: string
  content: string
  images: string[]
  create_time: string
  update_time: string
  /** 1: answered. */
  status: 0 | 1
  urge_num: number
  help_num: number
  /** 1: about a question of a bank, 2: about a lesson; `obj_id` is its id. */
  type: 1 | 2
  obj_id: string
  answer?: { content: string; images: string[]; teacher_avatar: string; update_time: string }
}

const daysAgo = (days: number) => timeFormat(Date.now() / 1000 - days * 86_400, 'yyyy-MM-dd hh:mm:ss')

/** So many about one lesson that they need a second page. */
const aboutLesson = () =>
  Array.from({ length: 51 }, (_, n): TeacherQuestion => {
    const { id: member_id, ...author } = members[n % members.length]!
    const status = n % 3 ? 0 : 1
    return {
      _id: `qa-lesson-${n + 1}`,
      ...author,
      member_id,
      content: lessonQuestions[n % lessonQuestions.length]!,
      images: [],
      create_time: daysAgo(n + 1),
      update_time: daysAgo(n),
      status,
      urge_num: n % 7,
      help_num: status * (n + 2),
      type: 2,
      obj_id: String(videoIdOf({ id: talkedLesson })),
    }
  })

/** Everything that was asked; who asks or answers adds to it. */
const teacherQuestions = perWorld((): TeacherQuestion[] => {
  const about = { images: [], type: 1 as const, obj_id: String(questionId(10111, 1)) }
  return [
    {
      ...about,
      _id: 'qa-1',
      member_id: 2002,
      nickname: '备考小护士',
      avatar: '/service/media/avatar-2.png',
      content: '老师，为什么不选人的基本需要层次论？评估的时候不也是按它来收集资料的吗？',
      create_time: daysAgo(6),
      update_time: daysAgo(5),
      status: 1,
      urge_num: 3,
      help_num: 18,
      answer: {
        content:
          '<p>需要层次论告诉我们<b>评估什么</b>，系统论告诉我们各个步骤<b>怎样连成一个整体</b>。题目问的是“工作框架”，所以选系统论。</p>',
        images: [],
        teacher_avatar: '/service/media/avatar-1.png',
        update_time: daysAgo(5),
      },
    },
    {
      ...about,
      _id: 'qa-2',
      member_id: 2005,
      nickname: '陈子涵',
      avatar: '/service/media/avatar-5.png',
      content: '四个理论基础里，哪一个最常考？',
      create_time: daysAgo(1),
      update_time: daysAgo(1),
      status: 0,
      urge_num: 2,
      help_num: 0,
    },
    ...aboutLesson(),
  ]
})

get('index', 'Qa/get_list', call => {
  const asked = teacherQuestions(call.world).filter(
    ({ type, obj_id }) => type === call.number('type', 1) && obj_id === call.text('obj_id'),
  )
  const { rows, more } = paged(call, asked)
  return { list: rows.map(({ answer: _, ...question }) => question), more }
})
