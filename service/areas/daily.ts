import type { DailyPractice } from '../../src/areas/home/main/types'
import type { ParseReply, ResultReply } from '../../src/areas/practice/types'
import { dateFormat } from '../../src/utils/dates'
import { get, post, type Call } from '../core'
import { subjectOf } from './courses'
import { subjects } from './courses/banks'
import { commonQuestions, questionById } from './questions/bank'
import { addResult, requiredResult, resultsOf, sentAnswers, summary } from './questions/results'

const today = () => dateFormat(new Date(), 'yyyy-MM-dd')

/** Five questions, others each day. */
function setOf(day: string) {
  const start = Math.floor(Date.parse(day) / 86_400_000) * 5 || 0
  return Array.from({ length: 5 }, (_, n) => commonQuestions[(start + n) % commonQuestions.length]!)
}

const setsOf = (call: Call) => resultsOf(call).filter(({ book }) => book === 'every')

get('third', 'every/basic', (call): DailyPractice => {
  const day = today()
  return { day, status: setsOf(call).some(result => result.day === day) ? 2 : 1 }
})

get('third', 'every/index', call => ({ lists: setOf(call.text('day') || today()) }))

post('third', 'every/submit_action', call => {
  const day = call.text('day') || today()
  const sent = sentAnswers(call)
  const answers = new Map(setOf(day).map(({ id }) => [id, sent.get(id) ?? '']))
  const { id } = addResult(call, {
    book: 'every',
    kind: 'practise',
    chapter_id: 0,
    year: 0,
    day,
    answers,
    minutes: 0,
  })
  return { id }
})

get('third', 'every/fruit', (call): ResultReply => {
  const result = requiredResult(call, 'id')
  const { info, lists } = summary(call, result)
  const sets = setsOf(call)
  const total_num = result.answers.size
  return {
    info: {
      ...info,
      basic_name: subjects.find(({ id }) => id === subjectOf(call))!.title,
      day: result.day,
      day_num: new Set(sets.map(({ day }) => day)).size,
      done_sum: sets.reduce((sum, set) => sum + summary(call, set).info.done_num, 0),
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
