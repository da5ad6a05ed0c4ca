import { api, cm, failed, post, type Endpoint, type RequestOptions } from '@/request'
import type {
  Bundle,
  CheckoutReply,
  CoinSwitches,
  Payment,
  PaymentMethods,
  Prepared,
  ShippingAddress,
  WaitingOrder,
} from './types'

type Id = number | string | undefined

/** How many coins the person has. */
export const loadBalance = () => cm<{ balance: string }>(api.rechargeGet_data)

export const coinSwitches = () => cm<CoinSwitches>(api.indexApple_pay_status)

/** The person's address book. */
export const addresses = () => cm<{ lists: ShippingAddress[] }>(api.centerAddress)

export const receiveCoupon = (id: number) =>
  post(api.couponReceive_action, { id }, { isAllres: true, showToast: false })

/** What an order would come to. Each kind of goods has an endpoint of its own, on the older and on the newer base. */
export const checkout = (endpoint: Endpoint, order: object, options?: RequestOptions) =>
  cm<CheckoutReply>(endpoint, order, options)
/** Makes the order, or prepares its payment. */
export const placeOrder = (endpoint: Endpoint, order: object) => post<Prepared>(endpoint, order)

/** An order that is not paid yet, and its payment. */
export const waitingOrder = (order_id: Id) => cm<{ info: WaitingOrder }>(api.productOrderPay, { order_id })
export const payOrder = (order_id: Id) => post<Prepared>(api.productOrderPay, { order_id })

export const payment = (order_id: Id) => cm<{ info: Payment }>(api.getPaySuc, { order_id })
/** The number of a buyer who has none. What the service says to it is shown. */
export const giveMobile = (mobile: string) =>
  post(api.sceneExclusiveMobile, { mobile }, { showToastSuccess: true })

/** How something can be paid: 1 a course, 2 a class, 3 what comes by post. */
export const paymentMethods = (id: Id, type: number) =>
  cm<PaymentMethods>(api.indexGet_payments, { id, type })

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
