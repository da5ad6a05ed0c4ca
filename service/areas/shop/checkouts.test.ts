import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { OrderReply } from '@/areas/orders/types'
import type { PointsCheckoutReply } from '@/areas/orders/points/types'
import type { Bundle, CheckoutReply, Prepared } from '@/areas/shop/types'
import { call, reset, type Envelope } from '../../testCall'

const get = async <T>(path: string, fields: object) => (await call<T>(path, fields)).data
const post = <T = Prepared>(path: string, fields: object): Promise<Envelope<T>> =>
  call<T>(path, fields, { method: 'POST' })
/** What the payment channel asks for an order. */
const charged = async (orderInfo: unknown) =>
  (await post<{ price: string }>('payment/order', { orderInfo })).data.price
const pay = (orderInfo: unknown) => post('payment/outcome', { orderInfo, outcome: 'paid' })

beforeEach(reset)
afterEach(() => void vi.useRealTimers())

test.each([
  ['index/course', { id: 11002, purchase_ids: '11010' }],
  ['third/course', { id: 11002, purchase_ids: '11010' }],
  ['third/classes', { id: 2 }],
  ['index/classes', { id: 2 }],
])('%s charges what its checkout says', async (path, goods) => {
  const { info, lists } = await get<CheckoutReply>(`${path}/payment`, goods)
  expect(lists.reduce((sum, { price }) => sum + Number(price), 0)).toBeCloseTo(Number(info.total_price))
  const mc_ids = path === 'index/classes' ? undefined : info.mc_ids
  const { data } = await post(`${path}/payment_action`, { ...goods, mc_ids })
  expect(await charged(data.prepay)).toBe(info.final_price)
})

test('coupon and points go when the order is paid, not when it is made', async () => {
  const goods = { id: 11002 }
  const checkout = async () => (await get<CheckoutReply>('index/course/payment', goods)).info
  const { mc_ids, save_money, final_price, deduction_price } = await checkout()
  expect([save_money, deduction_price]).toEqual(['5.00', '2.00'])
  const order = () => post('index/course/payment_action', { ...goods, mc_ids, type: 1 })
  await order()
  const { prepay } = (await order()).data
  expect(await charged(prepay)).toBe((Number(final_price) - 2).toFixed(2))
  await pay(prepay)
  expect(await checkout()).toMatchObject({ save_money: '0.00', deduction_price: '0.00' })
  expect((await get<Bundle>('index/course/binding', goods)).buy_status).toBe(1)
  expect(await order()).toMatchObject({ code: 0 })
})

test('what was used up meanwhile is refused: nobody pays more than they have seen, or twice', async () => {
  const order = (id: number, means: object) =>
    post('index/course/payment_action', { id, mc_ids: '', ...means })
  const prepayOf = async (id: number, means = {}) => (await order(id, means)).data.prepay
  const [coupon, points] = [{ mc_ids: 4 }, { type: 1 }]
  const waiting = [
    await prepayOf(11003, coupon), // another course with the same coupon
    await prepayOf(11002), // the same course
    await prepayOf(11004, points),
    await prepayOf(11007),
  ]
  await pay(await prepayOf(11002, { ...coupon, ...points }))
  const codes = []
  for (const prepay of waiting) codes.push((await pay(prepay)).code)
  expect(codes).toEqual([0, 0, 0, 1])
  expect(await order(11003, coupon)).toMatchObject({ code: 0, msg: '优惠券已使用或已过期' })
  expect(await order(11003, points)).toMatchObject({ code: 0, msg: '您积分不足！' })
})

test('what costs nothing uses nothing up', async () => {
  const free = { id: 902 }
  const { info, coupons } = await get<CheckoutReply>('index/course/payment', free)
  expect([info.total_price, info.mc_ids, coupons, info.integral]).toEqual(['0.00', '', [], 25])
  expect((await post('index/course/payment_action', { ...free, mc_ids: info.mc_ids })).data.type).toBe(2)
  expect((await get<CheckoutReply>('index/course/payment', { id: 11002 })).info.mc_ids).toBe('4')
})

test('what comes by post is paid with its freight, can be had again, and is not sent everywhere', async () => {
  const book = { id: 302, spec_id: 2 }
  const { info, lists, address } = await get<CheckoutReply>('third/product/payment', book)
  expect([lists[0]!.spec_name, info.total_price, info.freight_price]).toEqual(['大字版', '52.00', '6.00'])
  const order = (address_id?: number) =>
    post('third/product/payment_action', { ...book, address_id, payment: 1 })
  for (const time of [1, 2]) {
    const { order_id } = (await order(address!.id)).data
    const { prepay } = (await post('third/product/order_pay', { order_id, pay_type: 1 })).data
    expect(await charged(prepay), `order ${time}`).toBe('58.00')
    await pay(prepay)
    expect((await get<OrderReply>('index/order/info', { id: order_id })).info.status).toBe(1)
  }
  expect(await order(2)).toMatchObject({ code: 0, msg: '该地区暂不支持配送' })
})

test('an order that has waited for half an hour can no longer be paid', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const { order_id } = (await post('third/product/payment_action', { id: 301, payment: 1 })).data
  const { prepay } = (await post('third/product/order_pay', { order_id, pay_type: 1 })).data
  vi.setSystemTime(Date.now() + 1_800_000)
  expect(await pay(prepay)).toMatchObject({ code: 0 })
  expect(await post('index/product/order_pay', { order_id })).toMatchObject({ code: 0 })
  expect((await get<OrderReply>('index/order/info', { id: order_id })).info.status).toBe(4)
})

test('the shop for points takes the points and the money that its checkout tells, and both only once', async () => {
  const goods = { id: 602, spec_id: 1, num: 1, type: 0 }
  const checkout = async () => (await get<PointsCheckoutReply>('index/integral/direct', goods)).info
  const { final_score, final_price, integral, mc_ids } = await checkout()
  const order = () => post('index/integral/direct_action', { ...goods, mc_ids })
  const { order_id } = (await order()).data
  const { prepay } = (await post('index/integral/order_pay', { order_id })).data
  expect(await charged(prepay)).toBe(final_price)
  await pay(prepay)
  expect((await checkout()).integral).toBe(integral - final_score)
  expect(await order()).toMatchObject({ code: 0, msg: '您积分不足！' })
  expect(await post('index/integral/direct_action', { id: 603, num: 0 })).toMatchObject({ code: 0 })
})
