import { beforeEach, expect, test } from 'vitest'
import { call, reset } from '../../testCall'

interface Part {
  exams: { id: number; num: number; answer: string }[]
}
type Reply = Record<string, unknown> & { info: Record<string, unknown>; lists: Part[] }

const ask = async (path: string, fields: object) => (await call<Reply>(`index/${path}`, fields)).data
const post = async (path: string, fields: object) =>
  (await call<Reply>(`index/${path}`, fields, { method: 'POST' })).data

const id = 1031
beforeEach(reset)

test('a mock exam takes one attempt, and its result says what was asked at the sign-in', async () => {
  const { lists } = await ask('simulation/exams', { id, type: 0 })
  expect(lists.map(({ exams }) => exams.map(({ num }) => num))).toEqual([
    [1, 2, 3, 4],
    [5, 6, 7, 8],
    [9, 10, 11, 12],
  ])
  const { surplus_num } = (await ask('simulation/subject', { id })).info
  const exams = lists[0]!.exams.map(({ id, answer }) => ({ id, answer }))
  const sent = { id, type: 0, exams, exam_time: 4, username: '林小雨', admission_number: '012345' }
  const { exam_id } = await post('simulation/exam_action', sent)
  const { info } = await post('simulation/exam_fruit', { exam_id })
  expect(info).toMatchObject({ admission_number: '012345', score: 33, surplus_minute: 11, undone_num: 8 })
  const after = (await ask('simulation/subject', { id })).info
  expect(after).toMatchObject({ exam_id, surplus_num: Number(surplus_num) - 1 })
})

test('practice is graded with the answers of earlier visits', async () => {
  const { lists } = await ask('simulation/exams', { id, type: 0 })
  const [first, second] = lists[0]!.exams as [Part['exams'][number], Part['exams'][number]]
  await post('cache/practice', { chapter_id: id, exam_id: first.id, answer: first.answer })
  const exams = [{ id: second.id, answer: second.answer }]
  const { practise_id } = await post('simulation/practise_action', { id, exams })
  const { info } = await post('simulation/practise_fruit', { practise_id })
  expect(info).toMatchObject({ done_num: 2, correct_rate: 100 })
})
