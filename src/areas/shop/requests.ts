import type { IapTransaction } from '@/phone/outside/applePurchases'
import {
  api,
  briefly,
  cm,
  failed,
  orAsGuest,
  post,
  quietly,
  type Endpoint,
  type Reply,
  type RequestOptions,
} from '@/request'
import type { DeviceIdentity } from '@/store/deviceIdentity'
import { goodToKnow } from '@/store/goodToKnow'
import { inDoubt, noteInDoubt, noteSeen } from '@/store/doubts'
import { isThere, oneMore } from '@/store/sendOnce'
import type { LoginUser } from '@/store/session'
import type { CoinWallet, Recharge } from './coins/types'
import type { Coupon, RedeemedCode } from './coupons/types'
import { isPaid, type OrderState } from './orderStates'
import { lastOrder } from './purchase/lastOrder'
import type {
  Bundle,
  CheckoutReply,
  CoinSwitches,
  GoodsReply,
  PaidOrder,
  PaymentMethods,
  Prepared,
  Region,
  ReviewsReply,
  ShippingAddress,
  StudiedGoods,
  WaitingOrder,
} from './types'

/** Guests may see goods, too: after the end of a session they are loaded again as a guest. */
export const goods = (endpoint: Endpoint, id: number | undefined) =>
  orAsGuest(() => cm<GoodsReply>(endpoint, { id }, { GoLogin202: true }))

/** The add-ons of something for sale, or of one of its variants. */
export const bundle = (endpoint: Endpoint, wanted: { id: number | undefined; spec_id?: number }) =>
  cm<Bundle>(endpoint, wanted)

export const reviews = (endpoint: Endpoint, id: number | undefined, page: number) =>
  cm<ReviewsReply>(endpoint, { id, page })

/** All goods of one kind, with the pictures of the carousel. */
export const shelf = (endpoint: Endpoint) =>
  cm<{ banner?: { image: string }[]; lists?: StudiedGoods[] }>(endpoint)

/** Signs in as this phone's guest, or returns the phone numbers that have signed in from it. */
export const signInDevice = (device: DeviceIdentity) =>
  post<{ info?: LoginUser; mobiles?: string[] }>(api.authorizeDevice_login, device)
export const signInNumber = (form: DeviceIdentity & { mobile: string; code: string }) =>
  post<{ info: LoginUser }>(api.authorizeDevice_mobile, form)

/** The person's coins, and the packs for sale. */
export const loadWallet = () => cm<CoinWallet>(api.rechargeGet_data)

export const recharges = (page: number) =>
  cm<{ list: Recharge[]; more: number }>(api.rechargeGet_logs, { page })
/** Has the service credit the coins of a purchase in the App Store. */
export const creditPurchase = ({ payment, transactionReceipt, transactionState }: IapTransaction) =>
  post(api.rechargeApple_pay_notify, { payment, transactionReceipt, transactionState })
export const recoverPurchase = (transaction: IapTransaction) =>
  post(api.rechargeRecovery_pay, { trans_data: [transaction] })

export const coinSwitches = () => cm<CoinSwitches>(api.indexApple_pay_status)

export const addresses = () => cm<{ lists: ShippingAddress[] }>(api.centerAddress)
export const address = (id?: number) => post<{ info: ShippingAddress }>(api.getAddressDetil, { id })
/** Adds the address if it has no `id`. */
export const saveAddress = (written: Partial<ShippingAddress>) =>
  post(written.id ? api.centerAddressEdit : api.centerAddressAdd, written)
export const removeAddress = (id: number) => post(api.centerAddressDel, { id })
export const makeDefault = (id: number) => post(api.centerAddressDefault, { id })
export const regions = () => cm<{ lists: Region[] }>(api.baseAreas)

/** The person's coupons: 0 all of them, 1 unused, 2 used, 3 expired. */
export const coupons = (type: number, page: number) =>
  cm<{ lists: Coupon[]; more: number }>(api.couponMine, { type, page })
export const redeemedCodes = (page: number) =>
  cm<{ lists: RedeemedCode[]; more: number }>(api.couponCode, { page })
export const redeemCode = (code_no: string) => post(api.unlockCommon_code, { code_no }, { isAllres: true })

export const receiveCoupon = (id: number) =>
  post(api.couponReceive_action, { id }, { ...quietly, isAllres: true })
/** The same for the older pages. */
export const takeCoupon = (id: number) => post(api.couponReceiveAction, { id }, { showToastSuccess: true })

/** The price of an order before it is made. Each kind of goods has its own endpoint. */
export const checkout = (endpoint: Endpoint, order: object, options?: RequestOptions) =>
  cm<CheckoutReply>(endpoint, order, options)
/** Makes the order, or prepares its payment. */
export const placeOrder = (endpoint: Endpoint, order: object) => post<Prepared>(endpoint, order)

/** An unpaid order, and its payment. */
export const waitingOrder = (order_id?: number) =>
  cm<{ info: WaitingOrder }>(api.productOrderPay, { order_id })
export const payOrder = (order_id?: number) => post<Prepared>(api.productOrderPay, { order_id })

export const paidOrder = (order_id?: number) => cm<{ info: PaidOrder }>(api.getPaySuc, { order_id })
/** Stores the phone number of a buyer who has given none. */
export const giveMobile = (mobile: string) =>
  post(api.sceneExclusiveMobile, { mobile }, { showToastSuccess: true })

/** The ways to pay. `type` 1: for a course, 2: a class, 3: posted goods. */
export const paymentMethods = (id: number | undefined, type: number) =>
  cm<PaymentMethods>(api.indexGet_payments, { id, type })

/** The add-ons of a course. */
export const courseBundle = (id?: number) => cm<Bundle>(api.thirdCourseBinding, { id })

// Looks for `sendOnce`: has it worked although the reply was lost? They show no messages.

/** For courses and classes: `endpoint` tells of one. */
export const owns = (endpoint: Endpoint, id: number | undefined) =>
  isThere(
    () => cm<{ info: { buy_status: number } }>(endpoint, { id }, quietly),
    ({ info }) => info.buy_status === 1,
  )

type ListedOrder = OrderState & { id: number }

/** The newest orders of some posted goods. Where there are none, the service may say nothing at all. */
async function ordersOf(keyword: string): Promise<Reply<ListedOrder[]>> {
  const wanted = { page: 1, type: 0, keyword }
  const reply = await cm<{ lists?: ListedOrder[] } | null>(api.orderIndex, wanted, briefly)
  return failed(reply) ? reply : (reply?.lists ?? [])
}

const newest = (orders: readonly ListedOrder[]) => Math.max(0, ...orders.map(({ id }) => id))

/**
 * Posted goods can be bought repeatedly: a newer paid order than before proves the purchase. Once the order is known that a
 * payment channel has had, only that one does.
 */
export const hasOrdered = (title: string) =>
  oneMore(
    async () => {
      const id = lastOrder(`goods ${title}`)?.reply.order_id
      const isOwnPaid = id ? await isOrderPaid(id).find() : undefined
      if (!id || failed(isOwnPaid)) return ordersOf(title)
      return isOwnPaid ? [{ id, status: 1 }] : []
    },
    orders => newest(orders.filter(isPaid)),
  )

/**
 * Makes an order of posted goods. If the reply gets lost, the order is looked up. Otherwise the next try would make another
 * one, and the person would find the first among theirs, waiting to be paid.
 */
export async function orderPostedGoods(
  title: string,
  place: () => Promise<Reply<Prepared>>,
): Promise<Reply<Prepared>> {
  const before = await goodToKnow(() => ordersOf(title))
  const reply = await place()
  if (reply !== undefined || failed(before)) return reply
  const now = await ordersOf(title)
  const isIt = ({ id, status }: ListedOrder) => id > newest(before) && status === 0
  const made = failed(now) ? undefined : now.find(isIt)
  return made && { order_id: made.id }
}

/**
 * The person sees these orders among theirs: when they buy the same from now on, another one is meant. Lists don't say
 * what was ordered, so that is asked where it matters.
 */
export async function noteSeenOrders(orders: readonly ListedOrder[]): Promise<void> {
  for (const title of inDoubt('goods')) {
    const last = lastOrder(`goods ${title}`)
    // A cancelled one is not paid again. It stays known, as its money may have been taken all the same.
    if (orders.some(({ id, status }) => id === last?.reply.order_id && status === 4))
      noteInDoubt(`goods ${title}`, { ...last, wanted: '' })
    const newest = await hasOrdered(title).find()
    if (!failed(newest) && orders.some(order => order.id === newest && isPaid(order)))
      noteSeen(`goods ${title}`, newest)
  }
}

export const isOrderPaid = (id?: number) =>
  isThere(
    () => cm<{ info: OrderState }>(api.centerOrderInfo, { id }, quietly),
    ({ info }) => isPaid(info),
  )

export const holdsCoupon = (id: number) =>
  isThere(
    () => cm<{ lists: Coupon[] }>(api.couponMine, { type: 0, page: 1, limit: 100 }, quietly),
    ({ lists }) => lists.some(coupon => coupon.id === id),
  )

/** The service has the number if it no longer asks for it. */
export const hasGivenMobile = (order_id?: number) =>
  isThere(
    () => paidOrder(order_id),
    ({ info }) => Boolean(info.mobile),
  )
