import type { DayStatus } from '@/areas/daily/types'
import type { DailyPractice } from '@/areas/home/main/types'
import type { ParseReply, ResultReply } from '@/areas/practice/types'
import { dateFormat } from '@/utils/dates'
import { get, post, type Call } from '../../core'
import { checkIn, daysOf } from './checkIns'
import { subjectOf } from '../account/subjects'
import { courses } from '../courses/banks'
import { buyStatus } from '../shop/ownership'
import { commonQuestions, questionById } from '../question/bank'
import { olderQuestion } from '../question/older'
import { addResult, requiredResult, resultsOf, sentAnswers, summary } from '../question/results'

export const today = () => dateFormat(new Date(), 'yyyy-MM-dd')

/** The day that a call is about, today when it names none. */
function dayOf(call: Call): string {
  const day = call.text('day')
  return /^\d{4}-\d\d-\d\d$/.test(day) ? day : today()
}

/** Five questions, different ones each day and for each subject. */
function setOf(call: Call, day = dayOf(call)) {
  const start = (Math.floor(Date.parse(day) / 86_400_000) || 0) * 5 + subjectOf(call).id
  return Array.from({ length: 5 }, (_, n) => commonQuestions[(start + n) % commonQuestions.length]!)
}

const setsOf = (call: Call) => resultsOf(call).filter(({ book }) => book === 'every')

/** How many questions of daily sets the caller has done: today, or ever. */
export function dailyDone(call: Call, day?: string): number {
  const sets = setsOf(call).filter(set => !day || set.day === day)
  return sets.reduce((sum, set) => sum + summary(call, set).info.done_num, 0)
}

get('third', 'every/basic', (call): DailyPractice => {
  const day = today()
  return { day, status: setsOf(call).some(result => result.day === day) ? 2 : 1 }
})

get('third', 'every/index', call => ({ lists: setOf(call) }))

/** Takes in the answers to a day's questions. Today's also count as the check-in. */
function submit(call: Call) {
  const day = dayOf(call)
  const sent = sentAnswers(call)
  // A missed day is made up for with the questions of today.
  const sets = [setOf(call), setOf(call, today())]
  const holds = (set: typeof commonQuestions, id: number) => set.some(question => question.id === id)
  const set = sets.find(one => [...sent.keys()].every(id => holds(one, id))) ?? sets[0]!
  const answers = new Map(set.map(({ id }) => [id, sent.get(id) ?? '']))
  const work = { book: 'every', kind: 'practise', chapter_id: 0, year: 0, minutes: 0 } as const
  const { id } = addResult(call, { ...work, day, answers })
  if (day === today()) checkIn(call, day)
  return { id }
}
post('third', 'every/submit_action', submit)
post('index', 'every/submit_action', submit)

get('third', 'every/fruit', (call): ResultReply => {
  const result = requiredResult(call, 'id')
  const { info, lists } = summary(call, result)
  const total_num = result.answers.size
  return {
    info: {
      ...info,
      basic_name: subjectOf(call).title,
      day: result.day,
      day_num: daysOf(call).size,
      done_sum: dailyDone(call),
      total_num,
      step: info.done_num < total_num ? 1 : 2,
    },
    lists,
  }
})

get('third', 'every/parse', (call): Pick<ParseReply, 'lists'> & { info: object } => {
  const { answers, day } = requiredResult(call, 'id')
  return {
    info: { day },
    lists: [...answers].map(([id, done_answer]) => ({ ...questionById(id)!, done_answer })),
  }
})

/** The older pages lead to the result after the first set of a day, and ask what to do after further ones. */
get('index', 'every/basic', (call): DayStatus => {
  const day = today()
  const done = setsOf(call).filter(set => set.day === day)
  return { status: [1, 3][done.length] ?? 2, day, num: dailyDone(call, day), id: done.at(-1)?.id ?? 0 }
})

function olderHeading(call: Call) {
  const subject = subjectOf(call)
  const course_id = courses.find(({ subject_id }) => subject_id === subject.id)!.id
  const buy_status = buyStatus(call, 'course', course_id)
  return { top_name: '每日一练', basic_name: subject.title, course_id, buy_status }
}

get('index', 'every/index', call => {
  const info = olderHeading(call)
  const lists = setOf(call).map(question => olderQuestion(call, question))
  return { info, course_id: info.course_id, lists }
})

const tips = [
  '<p>今天的题有点难，先看解析，<b>明天再来一次</b>。</p>',
  '<p>大部分都会了！把错的两三道收藏起来。</p>',
  '<p><b>满分！</b>保持这个节奏。</p>',
]

get('index', 'every/fruit', call => {
  const { info } = summary(call, requiredResult(call, 'id'))
  const every_tips = tips[info.correct_rate === 100 ? 2 : info.correct_rate >= 60 ? 1 : 0]
  return { info: { ...info, every_tips, every_er_code: '/service/media/qr-code.png' } }
})

get('index', 'every/parse', call => ({
  info: olderHeading(call),
  lists: [...requiredResult(call, 'id').answers].map(([id, check_answer]) => {
    return { ...olderQuestion(call, questionById(id)!), check_answer }
  }),
}))
