import type { Coupon } from '@/areas/shop'
import type { ServiceLinks } from '@/areas/courses/detail/types'
import { perWorld, type Call } from '../../core'
import { accountOfToken } from '../account/accounts'

const sampleCoupons: Coupon[] = [
  { id: 1, name: '新学员立减券', type: 1, direct_money: 20, scene_type: 0 },
  { id: 2, name: '护考冲刺满减券', type: 2, full_money: 200, reduce_money: 30, scene_type: 1 },
  { id: 3, name: '老学员折扣券', type: 3, discount_num: 85, explain: '与其他优惠不可同时使用' },
]

/** What was received, by user and coupon, such as "1001 2". */
const received = perWorld(() => new Set<string>())
const keyOf = (call: Call, id: number) => `${accountOfToken(call.world, call.token)?.id} ${id}`

export const couponsFor = (call: Call): Coupon[] =>
  sampleCoupons.map(coupon => ({
    ...coupon,
    finish_time: '2027-12-31 前有效',
    have_status: received(call.world).has(keyOf(call, coupon.id)) ? 1 : 0,
  }))

/** Answers false for who has it already. */
export function receiveCoupon(call: Call, id: number): boolean {
  const key = keyOf(call, id)
  return !received(call.world).has(key) && Boolean(received(call.world).add(key))
}

export const serviceLinks = (call: Call): ServiceLinks => ({
  presale_url: call.address('customer-service'),
  after_url: call.address('customer-service'),
  qun_url: '/service/media/qr-code.png',
})
