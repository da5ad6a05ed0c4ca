import { beforeEach, expect, test } from 'vitest'
import { call, reset } from '../../testCall'

const chapter_id = 10111
const question = (n: number) => chapter_id * 10_000 + n

interface Row {
  id: number
  [field: string]: unknown
}
type Options = { method?: 'GET' | 'POST'; as?: number; base?: string }
interface Reply {
  lists: Row[]
  info: Row
  [field: string]: unknown
}

/** On the base "index" unless told otherwise, with the code beside the data. */
async function ask(path: string, fields: object, { base = 'index', ...options }: Options = {}) {
  const { code, data } = await call<Reply>(`${base}/${path}`, fields, options)
  return { ...data, code } as Reply
}
const post = (path: string, fields: object, as?: number) => ask(path, fields, { method: 'POST', as })

beforeEach(reset)

test('practice of the older pages stands in the chapter list, in the newer card and in both wrong books', async () => {
  const exams = [
    { id: question(4), answer: 'A' },
    { id: question(7), answer: 'A,B,D,E' },
    { id: question(10), answer: 0 },
  ]
  const { practise_id } = await post('exam/practise_action', { chapter_id, exams })
  const { info } = await post('exam/practise_fruit', { practise_id })
  expect(info).toMatchObject({ done_num: 3, correct_num: 1, course_title: '专业实务' })

  const { lists, info: bank } = await ask('course/chapter_exam', { id: 101, page: 1, limit: 10 })
  expect(bank).toMatchObject({ last_id: 1011, chapter_id })
  expect(lists[0]).toMatchObject({ node_type: 1, section_no: 1, exercise_num: 8, exam_num: 33 })

  const card = await ask('exam/index', { chapter_id, type: 1 }, { base: 'third' })
  expect(card.lists[9]).toMatchObject({ done_answer: '0', done_status: 0 })
  const wrong = await ask('record/wrong_exams', { course_id: 101, chapter_id, type: 0 })
  expect(wrong.lists.map(({ exam_id, done_answer }) => [exam_id, done_answer])).toContainEqual([
    question(10),
    0,
  ])
})

test('an exam gives its wrong questions to redo, and another one for each to train on', async () => {
  const exams = [
    { id: question(1), answer: 'A' },
    { id: question(2), answer: 'C' },
    { id: question(8), answer: 'A' },
  ]
  const { exam_id, error_ids } = await post('exam/exam_action', { chapter_id, exams })
  expect(error_ids).toEqual([question(1), question(8)])
  expect((await ask('exam/get_chapter_exam_id', { course_id: 101, chapter_id })).exam_id).toBe(exam_id)
  const redo = await ask('exam/wrong_exams', { exam_id })
  expect(redo.lists.map(({ id }) => id)).toEqual(error_ids)
  expect((await ask('exam/parse', { exam_id })).lists).toHaveLength(12)
  const training = await post('exam/get_chapter_similar_exams', { exam_ids: error_ids })
  expect(training.lists.map(one => one.exam_id)).toEqual(error_ids)
  expect(new Set(training.lists.map(({ id }) => id)).size).toBe(2)
})

test('unfinished work is kept for each person and chapter, and adds up from two phones', async () => {
  const copy = async (as?: number) => (await ask('cache/examination', { chapter_id }, { as })).lists
  expect(await copy()).toBeNull()
  const leave = (id: number, answer: unknown, exam_time: number) =>
    post('cache/examination_action', { chapter_id, exams: [{ id, answer }], exam_time })
  await leave(question(1), 'A', 40)
  await leave(question(10), 1, 95)
  expect(await copy()).toEqual({ [question(1)]: 'A', [question(10)]: 1, exam_time: 95 })
  expect(await copy(1002)).toBeNull()
  await post('cache/examination_del', { chapter_id })
  expect(await copy()).toBeNull()
})

test('an entry leaves the book and the year that it stands in, and no other', async () => {
  const year = new Date().getFullYear()
  const asked = { course_id: 101, chapter_id, type: 0, year }
  const ids = async () => (await ask('record/wrong_exams', asked)).lists.map(({ id }) => id)
  const [first, second, third] = await ids()
  expect((await post('record/note_del', { id: first })).code).toBe(0)
  await post('record/wrong_del', { id: first })
  expect(await ids()).toEqual([second, third])
  // With automatic removal on, a right answer takes its question out and a wrong one does not.
  await post('record/wrong_action', { id: second, answer: 'A,B', status: 1, year })
  await post('record/wrong_action', { id: third, answer: 'B', status: 1, year })
  expect(await ids()).toEqual([second])
  const { lists, tops } = await ask('record/index', { type: 1, year: year - 1 })
  expect(tops).toMatchObject([{ type: 1, total_num: 2 }])
  expect(lists).toMatchObject([{ id: 101, total_num: 2 }])
})

test('a long book comes in pages', async () => {
  const page = (page: number, limit: number) =>
    ask('record/wrong_exams', { course_id: 101, chapter_id: 1012, page, limit }, { as: 1004 })
  expect(await page(1, 10)).toMatchObject({ more: 1, total_num: 1500 })
  const last = await page(3, 700)
  expect([last.more, last.lists.length]).toEqual([0, 100])
})

test('a note of the older pages is read by others, a private one is not', async () => {
  const exam_id = question(2)
  const read = async (as: number) => (await ask('talk/comment', { exam_id, page: 1 }, { as })).lists
  await ask('examNote/sub_note', { exam_id, content: '只给自己看' }, { method: 'POST', base: 'third' })
  await post('talk/comment_action', { exam_id, content: '给考友看' })
  expect(await read(1001)).toHaveLength(2)
  const [note, ...others] = await read(1002)
  expect([note!.content, others]).toEqual(['给考友看', []])

  expect(await post('talk/like_action', { id: note!.id }, 1002)).toMatchObject({ type: 1 })
  const reply = await post('talk/reply_action', { id: note!.id, content: '谢谢' }, 1002)
  expect((await read(1001))[0]).toMatchObject({ like_num: 1, like_status: 0, replies: [{ id: reply.id }] })
  expect((await post('talk/comment_del', { id: note!.id }, 1002)).code).toBe(0)
  await post('talk/reply_del', { id: reply.id }, 1002)
  expect((await read(1001))[0]).toMatchObject({ replies: [] })
  await post('talk/comment_del', { id: note!.id })
  expect(await read(1002)).toEqual([])
})
