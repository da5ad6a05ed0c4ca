import { beforeEach, expect, test } from 'vitest'
import type { ChapterReply } from '@/areas/courses/types'
import type { LiveItem } from '@/areas/live'
import type { CourseOrdersReply } from '@/areas/orders/types'
import type { CoinWallet } from '@/areas/shop/coins/types'
import type { Bundle, Prepared } from '@/areas/shop/types'
import { call, reset } from '../../testCall'

const ask = async <T>(...asked: Parameters<typeof call>) => (await call<T>(...asked)).data

beforeEach(reset)

test('a redeemed course stands first in the study centre, and among the courses held', async () => {
  const course = { course_title: '护士执业资格考试·系统精讲班', buy_status: 1 }
  const studied = () => ask<{ list: object[] }>('index/study/video_courses', {})
  expect((await studied()).list).not.toContainEqual(expect.objectContaining(course))
  await ask('index/center/use_code', { ex_code: 'hukao2026' }, { method: 'POST' })
  expect((await studied()).list[0]).toMatchObject(course)
  const held = await ask<{ list: object[] }>('third/member/course_list', {})
  expect(held.list[0]).toMatchObject({ title: course.course_title, buy_status: 1 })
})

test.each([
  ['course', 11004, '私塾课：外科护理案例分析'],
  ['class', 2, '督学班周会'],
])('a live class is open to people who have bought the %s that it is sold with', async (kind, id, name) => {
  const isOpen = async () => {
    const { list } = await ask<{ list: LiveItem[] }>('index/liveV2/get_list')
    return list.find(live => live.name === name)?.buy_status
  }
  expect(await isOpen()).toBe(0)
  const path = kind === 'course' ? 'course' : 'classes'
  const { prepay } = await ask<Prepared>(`third/${path}/payment_action`, { id }, { method: 'POST' })
  await ask('payment/outcome', { orderInfo: prepay, outcome: 'paid' }, { method: 'POST' })
  expect(await isOpen()).toBe(1)
})

test('what a guest has bought goes to the account that signs in on that phone, and to no other', async () => {
  const phone = { uuid: 'phone 1' }
  const post = { method: 'POST' } as const
  const { info: guest } = await ask<{ info: { id: number } }>('index/authorize/device_login', phone, post)
  const receipt = JSON.stringify({ productid: 'coins.128', transactionIdentifier: '1' })
  const bought = { transactionReceipt: btoa(receipt), transactionState: '1' }
  await ask('index/recharge/apple_pay_notify', bought, { ...post, as: guest.id })
  await ask('index/course/payment_action', { id: 11003, payment: 1 }, { ...post, as: guest.id })
  const goods = async (as: number) => {
    const { buy_status } = await ask<Bundle>('index/course/binding', { id: 11003 }, { as })
    const { lists } = await ask<CourseOrdersReply>('index/order/course', {}, { as })
    const { balance } = await ask<CoinWallet>('index/recharge/get_data', {}, { as })
    return [buy_status, lists!.length, balance]
  }
  const signIn = (mobile: string, uuid: string) =>
    ask('index/authorize/mobile_v2', { mobile, uuid, password: '123456' }, post)
  await signIn('13800000005', 'phone 2')
  await signIn('13800000002', phone.uuid)
  expect([await goods(1005), await goods(1002)]).toEqual([
    [0, 0, '128.00'],
    [1, 1, '216.10'], // of 128 coins that were bought 39.90 are spent
  ])
})

test.each([
  ['course', 102],
  ['classes', 2],
])('a locked chapter opens once what it is sold with is bought: %s %i', async (path, id) => {
  const isOpen = async () =>
    (await ask<ChapterReply>('third/unlock/chapter', { id: 102 })).lists[2]?.buy_status
  expect(await isOpen()).toBe(0)
  const { prepay } = await ask<Prepared>(`third/${path}/payment_action`, { id }, { method: 'POST' })
  await ask('payment/outcome', { orderInfo: prepay, outcome: 'paid' }, { method: 'POST' })
  expect(await isOpen()).toBe(1)
})

test('an unlocked course is open to the person who unlocked it, and to nobody else', async () => {
  const locked = async (as: number) => {
    const { lists } = await ask<ChapterReply>('third/unlock/chapter', { id: '101' }, { as })
    return lists.filter(({ buy_status }) => !buy_status).length
  }
  expect([await locked(1001), await locked(1002)]).toEqual([1, 1])
  await ask('third/unlock/code', { id: '101', code_no: 'QUILLON2025' }, { method: 'POST', as: 1002 })
  expect([await locked(1001), await locked(1002)]).toEqual([1, 0])
})
