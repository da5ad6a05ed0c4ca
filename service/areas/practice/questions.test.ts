import { beforeEach, expect, test } from 'vitest'
import type { CardReply } from '@/areas/practice/types'
import { call, reset } from '../../testCall'

const year = new Date().getFullYear()
const chapter_id = 10111
const question = (n: number) => chapter_id * 10_000 + n

async function ask(path: string, fields: object, method: 'GET' | 'POST' = 'GET') {
  return (await call<never>(`third/${path}`, fields, { method })).data
}

async function numbersIn(book: string, fields = {}) {
  const { lists } = (await ask(`${book}/index`, { chapter_id, type: 1, ...fields })) as CardReply
  return lists.map(({ sort }) => sort)
}

beforeEach(reset)

test('practice feeds the card, the wrong book and the result; of two answers the last counts', async () => {
  const exams = [
    { id: question(4), answer: 'A' },
    { id: question(8), answer: 'C' },
    { id: question(4), answer: 'D' },
  ]
  const { result_id } = await ask('exam/practise', { chapter_id, exams, exam_time: 1 }, 'POST')
  const { lists } = (await ask('exam/index', { chapter_id, type: 1 })) as CardReply
  expect([lists[3], lists[7]]).toMatchObject([
    { done_answer: 'D', done_status: 0 },
    { done_answer: 'C', done_status: 1 },
  ])
  expect(await numbersIn('wrong', { year })).toEqual([3, 4, 7, 9])
  const { info } = await ask('exam/practise_fruit', { practise_id: result_id })
  expect(info).toMatchObject({ exam_num: 12, done_num: 2, correct_num: 1, correct_rate: 50 })
})

test('a question that left the wrong book stays out of it', async () => {
  const fields = { chapter_id, year }
  await ask('wrong/del_action', { ...fields, mongodb_id: `wrong-${question(3)}` }, 'POST')
  const exams = [
    { id: question(3), answer: 'A' },
    { id: question(9), answer: 'B' },
  ]
  await ask('wrong/practise', { ...fields, exams }, 'POST')
  expect(await numbersIn('wrong', fields)).toEqual([7, 9])
  await ask('wrong/practise', { ...fields, exams, auto_del: 1 }, 'POST')
  expect(await numbersIn('wrong', fields)).toEqual([7])
})

test('an answer that comes again unchanged is no new one, neither for the day nor for the wrong book', async () => {
  await ask('wrong/del_action', { mongodb_id: `wrong-${question(3)}` }, 'POST')
  const { lists } = (await ask('exam/index', { chapter_id, type: 1 })) as CardReply
  const known = lists.filter(one => one.done_answer).map(({ id, done_answer: answer }) => ({ id, answer }))
  await ask('exam/practise', { chapter_id, exams: [...known, { id: question(4), answer: 'D' }] }, 'POST')
  expect([known.length, await numbersIn('wrong', { year })]).toEqual([6, [4, 7, 9]])
  const { statistics } = await ask('index/statistics', {})
  expect(statistics).toMatchObject({ today_done_num: 1 })
})

test('marks are toggles, and the filters follow them', async () => {
  expect(await numbersIn('collect', { grasp: 1 })).toEqual([1])
  await ask('examGrasp/collect', { exam_id: question(4) }, 'POST')
  await ask('examCollect/collect', { exam_id: question(1) }, 'POST')
  expect(await numbersIn('collect', { grasp: 1 })).toEqual([4])
  expect(await numbersIn('collect', { grasp: 2 })).toEqual([3, 7])
  expect(await numbersIn('exam', { grasp: 1, collect: 2 })).toEqual([1, 2, 8])
})

test('whatever is answered counts for the figures of the home tab, a daily set as well', async () => {
  const { lists } = await ask('every/index', { type: 0 })
  const exams = (lists as { id: number; answer: string }[]).slice(0, 2)
  await ask('every/submit_action', { exams }, 'POST')
  await ask('exam/examination', { chapter_id, exams: [{ id: question(4), answer: 'A' }] }, 'POST')
  const { statistics } = await ask('index/statistics', {})
  expect(statistics).toMatchObject({ today_done_num: 3, total_done_num: 11, error_num: 7 })
})
