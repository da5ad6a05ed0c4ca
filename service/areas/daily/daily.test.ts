import { beforeEach, expect, test } from 'vitest'
import { call, reset } from '../../testCall'

interface Row {
  id: number
  status: number
}
type Reply = Record<string, unknown> & { lists: Row[]; exams: Row[] }

const ask = call<Reply>
const post = (path: string, fields: object) => ask(path, fields, { method: 'POST' })

beforeEach(reset)

test('a set done on the older pages is done on the newer ones, and checks the day in', async () => {
  const { lists } = (await ask('index/every/index', { type: 0 })).data
  const exams = lists.map(({ id }) => ({ id, answer: 'A' }))
  const { id } = (await post('index/every/submit_action', { day: null, exams })).data
  expect((await ask('index/every/basic', {})).data).toMatchObject({ status: 3, num: 5, id })
  expect((await ask('third/every/basic', {})).data.status).toBe(2)
  expect((await ask('third/every/fruit', { id })).data.info).toMatchObject({ done_num: 5, day_num: 13 })
  // It is one of the two that the group was waiting for.
  expect((await ask('index/group/index', {})).data.group).toMatchObject({
    undone_num: 1,
    total_done_num: 368,
  })
  expect((await ask('index/center/index', {})).data.info).toMatchObject({ today_num: 5, study_num: 13 })
  await post('third/every/submit_action', { exams })
  expect((await ask('index/every/basic', {})).data).toMatchObject({ status: 2, num: 10 })
})

test('missed days are made up for as long as there are points', async () => {
  const day = (ago: number) => {
    const date = new Date(Date.now() - ago * 86_400_000)
    const two = (number: number) => String(number).padStart(2, '0')
    return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
  }
  const patch = async (ago: number) => (await post('index/every/patch_action', { day: day(ago) })).code
  // Checked in already, today, before the person joined; then two that are missed, and no points for a third.
  expect([await patch(1), await patch(0), await patch(50)]).toEqual([0, 0, 0])
  expect([await patch(4), await patch(6), await patch(7)]).toEqual([1, 1, 0])
  const { info } = (await ask('index/every/calendar', { year: 2026, month: 3 })).data
  expect(info).toMatchObject({ do_day_num: 14, score: 5 })

  // What is done for such a day are today's questions.
  const { lists } = (await ask('index/every/index', { type: 0 })).data
  const exams = lists.map(({ id }) => ({ id, answer: 'A' }))
  const { id } = (await post('index/every/submit_action', { day: day(4), exams })).data
  expect((await ask('third/every/fruit', { id })).data.info).toMatchObject({ done_num: 5 })
})

test('a friend’s visit opens the chapter to the sender of the link, not to the friend', async () => {
  const [chapter, link] = [1013, { sid: 1001, cid: 1013, course_id: 101 }]
  const status = async (as: number) => {
    const { exams } = (await ask('index/free/index', { sid: 0, cid: 0 }, { as })).data
    return exams.find(({ id }) => id === chapter)!.status
  }
  await ask('index/free/index', link)
  expect(await status(1001)).toBe(0)
  await ask('index/free/index', link, { as: 1002 })
  expect([await status(1001), await status(1002)]).toEqual([1, 0])
  expect((await ask('third/exam/exams', { chapter_id: chapter })).code).toBe(1)
})
