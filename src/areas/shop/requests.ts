import { api, cm, failed, post } from '@/request'
import type { Bundle, CoinSwitches, ShippingAddress } from './types'

type Id = number | string | undefined

/** How many coins the person has. */
export const loadBalance = () => cm<{ balance: string }>(api.rechargeGet_data)

export const coinSwitches = () => cm<CoinSwitches>(api.indexApple_pay_status)

/** The person's address book. */
export const addresses = () => cm<{ lists: ShippingAddress[] }>(api.centerAddress)

export const receiveCoupon = (id: number) =>
  post(api.couponReceive_action, { id }, { isAllres: true, showToast: false })

/** What can be ordered along with a course, and what comes with it. */
export const courseBundle = (id: Id) => cm<Bundle>(api.thirdCourseBinding, { id })

// Whether something has been bought after all. Nobody is told when even this gets no answer.

const quietly = { showToast: false }

export async function ownsCourse(id: Id): Promise<boolean> {
  const reply = await cm<Bundle>(api.thirdCourseBinding, { id }, quietly)
  return !failed(reply) && Number(reply.buy_status) === 1
}

export async function ownsClass(id: Id): Promise<boolean> {
  const reply = await cm<{ info: { buy_status: number } }>(api.thirdClassesInfo, { id }, quietly)
  return !failed(reply) && reply.info.buy_status === 1
}

export async function isOrderPaid(id: Id): Promise<boolean> {
  if (!id) return false
  const reply = await cm<{ info: { status: number } }>(api.centerOrderInfo, { id }, quietly)
  // It may be on its way to the buyer by now.
  return !failed(reply) && [1, 2, 3].includes(Number(reply.info.status))
}
