import type { Coupon } from '@/areas/shop'
import { savingOf } from '@/areas/shop/coupons/saving'
import { hundredths } from '@/utils/money'
import { Done, get, paged, perWorld, post, Refuse, type Call, type World } from '../../core'
import { accountOfToken, userOf, type Account } from '../account/accounts'
import { scenesOf, type SoldKind } from './sold'

/** Handed out where things are sold. */
const offered: Coupon[] = [
  { id: 1, name: '新学员立减券', type: 1, direct_money: 20, scene_type: 0 },
  { id: 2, name: '护考冲刺满减券', type: 2, full_money: 200, reduce_money: 30, scene_type: 1 },
  { id: 3, name: '老学员折扣券', type: 3, discount_num: 85, explain: '与其他优惠不可同时使用' },
]
const gifts: Coupon[] = [
  { id: 4, name: '会员日立减券', type: 1, direct_money: 5, scene_type: 0, finish_time: '今日到期' },
  { id: 5, name: '新书满减券', type: 2, full_money: 60, reduce_money: 10, scene_type: 2 },
  { id: 6, name: '班级折扣券', type: 3, discount_num: 90, scene_type: 3 },
]
const coupons = [...offered, ...gifts].map(coupon => ({ finish_time: '2027-12-31', ...coupon }))

/** 0 unused, 1 used, 2 expired. */
type Status = 0 | 1 | 2

/** What somebody has, by user and coupon, such as "1001 4". */
const held = perWorld(
  () =>
    new Map<string, Status>([
      ['1001 4', 0],
      ['1001 5', 1],
      ['1001 6', 2],
    ]),
)
const keyOf = (owner: Account | undefined, id: number) => `${owner?.id} ${id}`

/** The user's coupons, each with its state. */
function couponsOf(call: Call): Coupon[] {
  const user = accountOfToken(call.world, call.token)
  return coupons
    .map(coupon => ({ ...coupon, status: held(call.world).get(keyOf(user, coupon.id)) }))
    .filter(({ status }) => status !== undefined)
}

/** `type` asks for one state: it is a number higher there, and 0 means all. */
get('third', 'coupon/mine', call => {
  userOf(call)
  const asked = call.number('type')
  const { rows, more } = paged(
    call,
    couponsOf(call).filter(({ status }) => !asked || status === asked - 1),
  )
  return { lists: rows, more }
})

/** Those that can be received, and whether the user has done so. */
export function couponsFor(call: Call): Coupon[] {
  const user = accountOfToken(call.world, call.token)
  return coupons
    .slice(0, offered.length)
    .map(coupon => ({ ...coupon, have_status: held(call.world).has(keyOf(user, coupon.id)) ? 1 : 0 }))
}

/** The same for the older pages and the shop for points. */
export function olderCoupon(coupon: Coupon): Coupon {
  const { id, name, type, direct_money, reduce_money, full_money, discount_num, finish_time } = coupon
  return {
    ...{ id, name, type, full_money, discount_num, finish_time },
    money: direct_money ?? reduce_money,
    start_time: '2026-09-01',
    object_id: 0,
    main_type: coupon.scene_type ? 2 : 1,
    overlying_status: type === 1 ? 1 : 0,
    got_status: coupon.have_status,
  }
}

/** The user's coupons that take something off this sum, the best one first. */
export function usableCoupons(call: Call, kind: SoldKind, total: number): Coupon[] {
  const scenes = [undefined, 0, ...scenesOf(kind)]
  return couponsOf(call)
    .filter(({ status }) => status === 0)
    .filter(({ scene_type, full_money }) => scenes.includes(scene_type) && hundredths(full_money) <= total)
    .filter(coupon => savingOf(coupon, total) > 0)
    .sort((one, other) => savingOf(other, total) - savingOf(one, total))
}

export const holdsCoupon = (call: Call, id: number) =>
  held(call.world).get(keyOf(accountOfToken(call.world, call.token), id)) === 0

export const spendCoupon = (world: World, owner: Account, id: number) =>
  void held(world).set(keyOf(owner, id), 1)

function receive(call: Call) {
  const key = keyOf(userOf(call), Number(call.required('id')))
  if (held(call.world).has(key)) throw new Refuse('您已领取过该优惠券')
  held(call.world).set(key, 0)
  return new Done('领取成功，可在“我的-优惠券”中查看')
}
post('third', 'coupon/receive_action', receive)
post('index', 'coupon/receive_action', receive)
