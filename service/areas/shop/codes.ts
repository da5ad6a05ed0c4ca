import type { RedeemedCode } from '@/areas/shop/coupons/types'
import { Done, get, paged, perWorld, post, Refuse } from '../../core'
import { userOf } from '../account/accounts'
import { own } from './ownership'
import { sold, type Ref } from './sold'

/** On a course's own page it opens that course. On the page for coupons it opens the course `opened`, once per user. */
export const activationCode = 'QUILLON2025'
const opened: Ref = ['course', 11001]

/** What users have got by a code, by the user's id. */
const redeemed = perWorld(() => new Map<number, RedeemedCode[]>())

get('third', 'coupon/code', call => {
  const { rows, more } = paged(call, redeemed(call.world).get(userOf(call).id) ?? [])
  return { lists: rows, more }
})

post('third', 'unlock/common_code', call => {
  const { id } = userOf(call)
  const code_no = call.required('code_no').trim()
  if (code_no !== activationCode || redeemed(call.world).has(id)) throw new Refuse('激活码错误或已被使用')
  const { title, cover_img } = sold(call, opened)
  own(call, 'course', opened[1], { how: 'unlocked' })
  redeemed(call.world).set(id, [{ title, cover_img, code_no }])
  return new Done('兑换成功')
})
