import { beforeEach, expect, test, vi } from 'vitest'
import { computed, shallowRef } from 'vue'
import { session } from '@/store/session'
import type { QuestionItem } from '../types'
import * as requests from './requests'
import { commentThread } from './thread'
import type { CommentItem } from './types'
import { useThreads } from './useThreads'

vi.mock('./requests', async original => ({
  ...(await original<typeof requests>()),
  comments: vi.fn(),
  repliesTo: vi.fn(),
  sendComment: vi.fn(),
  sendReply: vi.fn(),
  like: vi.fn(),
  remove: vi.fn(),
}))
const service = vi.mocked(requests)

const item = (id: number, more: Partial<CommentItem> = {}): CommentItem => ({
  id,
  member_id: 1,
  nickname: `member ${id}`,
  avatar: '',
  content: `text ${id}`,
  create_time: 0,
  like_num: 5,
  ...more,
})
const comment = (id: number, reply_num = 0) => item(id, { object_id: 7, reply_num })

/** A question with the comments 1 and 2; the first has replies. */
async function openThread() {
  const thread = commentThread({ exam_id: 7 })
  service.comments.mockResolvedValueOnce({ list: [comment(1, 2), comment(2)], total: 3, more: 1 })
  await thread.list.more()
  const rows = () => thread.list.rows.value
  return { thread, rows, first: rows()[0]! }
}
const ids = (list: readonly CommentItem[] = []) => list.map(({ id }) => id)

beforeEach(() => {
  vi.resetAllMocks()
  session.end()
})

test('what the person adds and removes stays so when the next page comes, and counts at once', async () => {
  const { thread, rows } = await openThread()
  service.sendComment.mockResolvedValueOnce(item(9)) // with the name of its author
  thread.form().filled.content = ' mine '
  thread.form().filled.anonymous = '1'
  expect(await thread.send()).toBe(true)
  expect([rows()[0], thread.total.value, thread.form().filled.content]).toMatchObject([
    { id: 9, object_id: 7, content: 'mine', nickname: '匿名用户' },
    4,
    '',
  ])
  service.remove.mockResolvedValueOnce(null)
  await thread.remove({ comment: rows()[1]! })

  // The new comment has moved the second one to the next page.
  service.comments.mockResolvedValueOnce({ list: [comment(2), comment(3)], total: 3, more: 0 })
  await thread.list.more()
  expect(ids(rows())).toEqual([9, 2, 3])
})

test("a comment stands first also where the service doesn't tell its id", async () => {
  session.start({ id: 5 })
  const { thread, rows } = await openThread()
  const mine = { ...comment(9), member_id: 5, content: 'mine' }
  service.comments.mockResolvedValueOnce({ list: [], total: 0, more: 0 })
  service.sendComment.mockResolvedValueOnce(null)
  service.comments.mockResolvedValueOnce({ list: [mine], total: 1, more: 0 })
  thread.form().filled.content = 'mine'
  expect([await thread.send(), ids(rows())]).toEqual([true, [9, 1, 2]])
})

test('what was written before the comments came stays above them', async () => {
  const thread = commentThread({ exam_id: 7 })
  service.sendComment.mockResolvedValueOnce({ id: 9 })
  await thread.send()
  expect(thread.total.value).toBeUndefined()
  service.comments.mockResolvedValueOnce({ list: [comment(1), comment(9)], total: 2, more: 0 })
  await thread.list.more()
  expect([ids(thread.list.rows.value), thread.total.value]).toEqual([[9, 1], 2])
})

test('a message that does not arrive is kept, and one tap too many sends nothing', async () => {
  const { thread, rows } = await openThread()
  service.sendComment.mockResolvedValueOnce(undefined)
  thread.form().filled.content = 'lost'
  expect(await Promise.all([thread.send(), thread.send()])).toEqual([false, undefined])
  expect([service.sendComment.mock.calls.length, thread.form().filled.content, ids(rows())]).toEqual([
    1,
    'lost',
    [1, 2],
  ])
})

test('the same thanks to somebody else does not count as the one that got lost', async () => {
  session.start({ id: 1 })
  const { thread, first } = await openThread()
  thread.form({ comment: first }).filled.content = '谢谢'
  service.sendReply.mockResolvedValueOnce(undefined)
  const earlier = item(30, { content: '谢谢', evaluated_nickname: 'member 20' })
  service.repliesTo.mockResolvedValueOnce({ list: [earlier], more: 0 })
  expect(await thread.send({ comment: first })).toBe(false)
})

test('a new reply joins those that are shown, or opens and loads them', async () => {
  const { thread, first } = await openThread()
  service.sendReply.mockResolvedValue({ id: 30 })
  const replies = [item(30), item(20), item(10)]
  service.repliesTo.mockResolvedValue({ list: replies, more: 0 }).mockResolvedValueOnce({ list: [], more: 0 })
  await thread.send({ comment: first })
  await vi.waitFor(() => expect(ids(first.childrenShow)).toEqual([30, 20, 10]))
  expect([first.children, first.reply_num]).toEqual([true, 3])

  service.sendReply.mockResolvedValue({ id: 40 })
  await thread.send({ comment: first, reply: first.childrenShow![1]! })
  expect(first.childrenShow![0]).toMatchObject({ id: 40, evaluated_nickname: 'member 20' })
  expect([first.childrenShow!.length, first.reply_num]).toEqual([4, 4])
})

test('replies that could not be loaded are asked for again', async () => {
  const { thread, first } = await openThread()
  service.repliesTo.mockResolvedValueOnce(undefined)
  await thread.openReplies(first)
  expect(first.children).toBe(false)
})

test('a reply is liked at once and a comment on success; without an answer both are as before', async () => {
  const { thread, first } = await openThread()
  const reply = item(10)
  for (const target of [{ comment: first }, { comment: first, reply }]) {
    const liked = target.reply ?? first
    const likes = () => [liked.like_status ?? 0, liked.like_num]

    service.like.mockResolvedValueOnce(undefined)
    const lost = thread.like(target)
    expect(likes()).toEqual(target.reply ? [1, 6] : [0, 5])
    await lost
    expect(likes()).toEqual([0, 5])

    service.like.mockResolvedValueOnce(null)
    await thread.like(target)
    expect(likes()).toEqual([1, 6])
  }
})

test('comments go with their question while it is near, and are forgotten when it is not', () => {
  const question = (id: number) => ({ id }) as QuestionItem
  const slots = shallowRef([question(1), question(2), question(3)])
  const threadOf = useThreads(
    () => slots.value,
    ({ id }) => ({ exam_id: id }),
    ({ id }) => id === 3,
  )
  const [first, second, third] = slots.value.map(threadOf)
  const shown = computed(() => threadOf(slots.value[0]!))
  slots.value = [question(4), question(2), question(3)]
  expect(shown.value.ids.exam_id).toBe(4)
  expect(threadOf(question(2))).toBe(second)
  expect(threadOf(question(3))).not.toBe(third)
  slots.value = [question(1), question(2), question(3)]
  expect(threadOf(question(1))).not.toBe(first)
})
