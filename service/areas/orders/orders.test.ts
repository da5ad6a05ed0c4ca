import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type {
  ClassOrdersReply,
  CourseOrdersReply,
  OrderRatingReply,
  OrderReply,
  OrdersReply,
  TrackingReply,
} from '@/areas/orders/types'
import type { CoinWallet } from '@/areas/shop/coins/types'
import type { Bundle, CheckoutReply, Prepared } from '@/areas/shop/types'
import { call, reset } from '../../testCall'

const get = async <T>(path: string, fields: object = {}) => (await call<T>(`index/${path}`, fields)).data
const post = async (path: string, fields: object) =>
  (await call(`index/order/${path}`, fields, { method: 'POST' })).code
const info = async (id: number) => (await get<OrderReply>('order/info', { id })).info

/** The listed order that stands so, in either generation. */
async function listed(status: number, refund_status = 0, path = 'order/index') {
  const pages = await Promise.all([1, 2].map(page => get<OrdersReply>(path, { page })))
  const rows = pages.flatMap(({ lists = [] }) => lists)
  return rows.find(row => row.status === status && (status !== 5 || row.refund_status === refund_status))!
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  reset()
})
afterEach(() => void vi.useRealTimers())

const later = () => vi.advanceTimersByTime(10_000)

test('an order goes from paid to rated, in both lists', async () => {
  const { id } = await listed(1)
  expect(await post('order_confirm', { id })).toBe(0)
  await post('remind_delivery', { id })
  later()
  expect(await info(id)).toMatchObject({ status: 2, delivery_name: '飞鸽速运' })
  expect((await get<TrackingReply>('order/order_delivery', { id })).lists).toHaveLength(1)
  await post('order_confirm', { id })
  const { lists } = await get<OrderRatingReply>('order/evaluation', { id })
  const statuses = []
  for (const line of lists!) {
    statuses.push((await listed(30, 0, 'center/order')).id === id)
    await post('evaluation_action', { id: line.id, content: '好' })
  }
  expect(statuses).toEqual([true, true])
  expect(await info(id)).toMatchObject({ status: 3, evaluation_status: 1 })
  expect((await listed(31)).id).toBe(id)
})

test('a refund ends by itself, a return when the goods are on their way back', async () => {
  const [paid, sent] = [await listed(1), await listed(2)]
  await post('refund_action', { id: paid.id, reason: '买错了' })
  await post('refund_action', { id: sent.id, reason: '发错货', explain: '少了一本' })
  const states = async () => [(await info(paid.id)).refund_status, (await info(sent.id)).refund_status]
  const seen = [await states()]
  for (let step = 0; step < 3; step++) {
    later()
    seen.push(await states())
  }
  await post('refund_no', { id: sent.id, refund_no: '123', refund_code: 'LT' })
  later()
  expect([...seen, await states()]).toEqual([
    [2, 2],
    [0, 3],
    [1, 3],
    [1, 3],
    [1, 4],
  ])
})

test('a course goes back with its money, unless the request is withdrawn in time', async () => {
  const order = async () => (await get<CourseOrdersReply>('order/course')).lists![0]!
  const { id, main_course_id } = await order()
  const owned = async () => (await get<Bundle>('course/binding', { id: main_course_id })).buy_status
  await post('course_refund', { id })
  await post('course_cancel_refund', { id })
  later()
  expect([(await order()).refund_status, await owned()]).toEqual([0, 1])
  await post('course_refund', { id })
  later()
  expect([(await order()).refund_status, await owned()]).toEqual([2, 0])
  const { list } = await get<ClassOrdersReply>('order/class_order')
  expect(list!.map(({ pay_status }) => pay_status)).toEqual([1, 2])
})

test('a refund brings back the coins that were paid', async () => {
  const balance = async () => (await get<CoinWallet>('recharge/get_data')).balance
  const wanted = { id: 11003, mc_ids: '', payment: 1 }
  const { data } = await call<Prepared>('index/course/payment_action', wanted, { method: 'POST' })
  const left = await balance()
  await post('course_refund', { id: data.order_id })
  later()
  expect([left, await balance()]).toEqual(['88.10', '128.00'])
})

test('points that came with a membership wait until they are taken, though another plan is bought', async () => {
  const ask = <T>(path: string, fields = {}) => call<T>(path, fields, { method: 'POST' })
  for (const id of [1, 2]) {
    const { data } = await ask<Prepared>('index/card/order_action', { id })
    await ask('payment/outcome', { orderInfo: data.prepay, outcome: 'paid' })
  }
  const codes = [(await ask('index/card/receive')).code, (await ask('index/card/receive')).code]
  const { info } = await get<CheckoutReply>('course/payment', { id: 11004 })
  expect([codes, info.integral]).toEqual([[1, 0], 25 + 20 + 80])
})

test('a deleted order is gone, one that is under way can not be deleted', async () => {
  const [done, sent] = [await listed(30), await listed(2)]
  expect([await post('order_del', { id: done.id }), await post('order_del', { id: sent.id })]).toEqual([1, 0])
  expect(await listed(30)).toBeUndefined()
  expect((await get<OrdersReply>('order/index')).types).toContainEqual({ type: 0, name: '全部', num: 10 })
})
