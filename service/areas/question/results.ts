import type { ResultInfo } from '@/areas/practice/types'
import type { ResultPart } from '@/areas/question/types'
import { questionTypes } from '@/areas/question/questionTypes'
import { dateFormat } from '@/utils/dates'
import { perWorld, Refuse, type Call } from '../../core'
import { student, userOf } from '../account/accounts'
import { questionById, type BankQuestion } from './bank'
import { questionId, recordOf, type Book } from './records'
import * as sample from './sample'

/** Work that was handed in. */
export interface Result {
  id: number
  book: Book | 'every'
  kind: 'practise' | 'examination'
  /** 0 for the daily set. */
  chapter_id: number
  /** 0 outside the wrong book. */
  year: number
  /** The day of a daily set. */
  day?: string
  /** Every question of the paper, with "" for those that were left out. */
  answers: Map<number, string>
  minutes: number
  submitted: number
  /** Of a mock exam: what its sign-in asked for. */
  candidate?: { username: string; admission_number: string; isMonthly: boolean }
}

const results = perWorld(() => new Map<number, Result[]>())

/** The caller's results, the oldest first. */
export function resultsOf(call: Call): Result[] {
  const users = results(call.world)
  const { id } = userOf(call)
  if (!users.has(id)) users.set(id, id === student ? sampleResults() : [])
  return users.get(id)!
}

function sampleResults(): Result[] {
  const { chapter_id, answers } = sample.exams
  const exams = Object.entries(answers).map(([book, given], index): Result => ({
    id: index + 1,
    book: book as Book,
    kind: 'examination',
    chapter_id,
    year: book === 'wrong' ? sample.thisYear() : 0,
    answers: new Map(Object.entries(given).map(([n, answer]) => [questionId(chapter_id, Number(n)), answer])),
    minutes: 6 + index,
    submitted: Date.now() - (index + 1) * 86_400_000,
  }))
  const { mockExam } = sample
  const mock: Result = {
    id: mockExam.id,
    book: 'exam',
    kind: 'examination',
    chapter_id: mockExam.chapter_id,
    year: 0,
    answers: new Map(
      mockExam.answers.map((answer, index) => [questionId(mockExam.chapter_id, index + 1), answer]),
    ),
    minutes: 11,
    submitted: Date.now() - 9 * 86_400_000,
  }
  return [mock, ...exams]
}

/** Keeps a result, and judges its answers. `news` are those that weren't judged before, by default all. */
export function addResult(
  call: Call,
  result: Omit<Result, 'id' | 'submitted'>,
  news = result.answers,
): Result {
  const mine = resultsOf(call)
  // No two people have a result with the same id: a phone that they share keeps what follows an exam under it.
  const id = userOf(call).id * 1000 + mine.length
  const added = { ...result, id, submitted: Date.now() }
  mine.push(added)
  for (const [id, answer] of news) judge(call, id, answer)
  return added
}

/** Keeps whether an answer was right. The statistics on the home tab count it. */
export function judge(call: Call, id: number, answer: string): boolean {
  const question = questionById(id)
  if (!question || !answer) return false
  const wasRight = isRight(question, answer)
  Object.assign(recordOf(call, id), { wasRight, answeredAt: Date.now() })
  return wasRight
}

/** A result by its id. Nobody sees another user's. */
export function requiredResult(call: Call, field: string): Result {
  const id = Number(call.required(field))
  const result = resultsOf(call).find(known => known.id === id)
  if (!result) throw new Refuse('成绩不存在')
  return result
}

/** The answers of a submit by the question's id. Of several to one question the last counts. */
export function sentAnswers(call: Call): Map<number, string> {
  const sent = call.list<{ id?: unknown; answer?: unknown } | null>('exams')
  return new Map(sent.map(exam => [Number(exam?.id), String(exam?.answer ?? '')]))
}

/** Any short answer is right. The values of a multiple choice may come in any order. */
export function isRight({ type, answer }: BankQuestion, given: string): boolean {
  const inOrder = (values: string) => values.split(',').sort().join()
  return type === 5 ? given.trim() !== '' : inOrder(given) === inOrder(answer)
}

export const percent = (part: number, whole: number) => whole && Math.round((part / whole) * 1000) / 10

/** What all result pages show: the result as a whole, and of each type of question. */
export function summary(
  call: Call,
  { answers, submitted }: Result,
): { info: ResultInfo; lists: ResultPart[] } {
  const { nickname = '', avatar = '' } = userOf(call)
  const paper = [...answers].flatMap(([id, answer]) => {
    const question = questionById(id)
    return question ? [{ type: question.type, done: answer !== '', right: isRight(question, answer) }] : []
  })
  const count = (of: typeof paper) => {
    const done = of.filter(({ done }) => done)
    const correct_num = done.filter(({ right }) => right).length
    return { total_num: of.length, done_num: done.length, correct_num, error_num: done.length - correct_num }
  }
  const { done_num, correct_num } = count(paper)
  return {
    info: {
      nickname,
      avatar,
      done_num,
      correct_num,
      correct_rate: percent(correct_num, done_num),
      submit_time: dateFormat(new Date(submitted), 'yyyy-MM-dd hh:mm'),
    },
    lists: Object.entries(questionTypes).map(([type, { name }]) => {
      const { done_num: _, ...numbers } = count(paper.filter(one => one.type === Number(type)))
      return { name, ...numbers }
    }),
  }
}
