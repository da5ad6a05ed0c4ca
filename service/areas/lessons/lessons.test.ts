/*
 * Plays through buying lessons and watching a film by calling the service's routes. Each test
 * starts from a reset state, but the steps within a test build on each other, so their order
 * matters.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ChapterReply } from '@/areas/lessons/types'
import { call, reset } from '../../testCall'

const post = <T>(path: string, fields: object) => call<T>(path, fields, { method: 'POST' })
const course = { course_id: 11004, chapter_id: 110041 }
const chapter = async () => (await call<ChapterReply>('index/course/chapter_video_child_v2', course)).data

beforeEach(reset)

test('lessons cost what the service says, and open when they are paid', async () => {
  const locks = async () => (await chapter()).lists.map(({ lock_status }) => lock_status)
  expect(await locks()).toEqual([1, 1, 0, 0, 1])
  // The price of 0.01 is sent on purpose: the order must still cost 9.90.
  const order = { id: course.course_id, chapter_id: 1100414, price: 0.01, pay_type: 1 }
  const { data } = await post<{ prepay: string }>('index/course/single_action', order)
  const due = { orderInfo: data.prepay }
  expect((await post('payment/order', due)).data).toMatchObject({ price: '9.90' })
  // A cancelled payment opens nothing and leaves the same prepay usable for the paid outcome
  // below.
  await post('payment/outcome', { ...due, outcome: 'cancelled' })
  expect(await locks()).toEqual([1, 1, 0, 0, 1])
  await post('payment/outcome', { ...due, outcome: 'paid' })
  expect(await locks()).toEqual([1, 1, 0, 1, 1])

  // Only one lesson of this chapter is still locked, but the offer counts the whole course: 5 ×
  // 6.90 = 34.50.
  expect((await chapter()).single).toMatchObject({ remaining_num: 5, remaining_price: '34.50' })
  // With pay_type 2 the order is paid in coins, so the lessons open without a call to
  // payment/outcome.
  await post('index/course/remaining_action', { id: course.course_id, pay_type: 2 })
  expect([await locks(), (await chapter()).single]).toEqual([[1, 1, 1, 1, 1], ''])
  expect((await call('index/recharge/get_data')).data).toMatchObject({ balance: '93.50' })
})

test('what was seen counts as studied, and a film that was seen to its end begins anew', async () => {
  const id = 1100411
  // The film is 310 seconds long, so 155 seconds are 50 per cent.
  expect((await post('index/course/video_study', { id, seconds: 155 })).data).toEqual({ rate: 50 })
  await post('index/course/video_comp', { id })
  const { data } = await call<{ info: object }>('index/course/video_info_v2', { chapter_id: id })
  // The place to resume goes back to 0 at the end, while view_max keeps the full 310.
  expect(data.info).toMatchObject({ view_length: 0 })
  expect((await chapter()).lists[0]).toMatchObject({ view_max: 310, view_rate: 100 })
})
