import type { IapTransaction } from '@/phone/outside/applePurchases'
import { api, cm, orAsGuest, post, type Endpoint, type RequestOptions } from '@/request'
import type { DeviceIdentity } from '@/store/deviceIdentity'
import { isThere, oneMore } from '@/store/sendOnce'
import type { LoginUser } from '@/store/session'
import type { CoinWallet, Recharge } from './coins/types'
import type { Coupon, RedeemedCode } from './coupons/types'
import { isPaid, type OrderState } from './orderStates'
import type {
  Bundle,
  CheckoutReply,
  CoinSwitches,
  GoodsReply,
  Payment,
  PaymentMethods,
  Prepared,
  Region,
  ReviewsReply,
  ShippingAddress,
  StudiedGoods,
  WaitingOrder,
} from './types'

type Id = number | string | undefined

/** Everybody may look at goods: when the session is over, they come for guests. */
export const goods = (endpoint: Endpoint, id: Id) =>
  orAsGuest(() => cm<GoodsReply>(endpoint, { id }, { GoLogin202: true }))

/** What can be ordered along with something, or with a variant of it. */
export const bundle = (endpoint: Endpoint, wanted: { id: Id; spec_id?: number }) =>
  cm<Bundle>(endpoint, wanted)

export const reviews = (endpoint: Endpoint, id: Id, page: number) => cm<ReviewsReply>(endpoint, { id, page })

/** A whole shelf, with the pictures over it. */
export const shelf = (endpoint: Endpoint) =>
  cm<{ banner?: { image: string }[]; lists?: StudiedGoods[] }>(endpoint)

/** Signs in whoever holds this phone: as a guest, or by one of the numbers that have signed in from it. */
export const signInDevice = (device: DeviceIdentity) =>
  post<{ info?: LoginUser; mobiles?: string[] }>(api.authorizeDevice_login, device)
export const signInNumber = (form: DeviceIdentity & { mobile: string; code: string }) =>
  post<{ info: LoginUser }>(api.authorizeDevice_mobile, form)

/** How many coins the person has, and how many can be bought. */
export const loadWallet = () => cm<CoinWallet>(api.rechargeGet_data)

export const recharges = (page: number) =>
  cm<{ list: Recharge[]; more: number }>(api.rechargeGet_logs, { page })
/** Has the coins of a purchase credited that was just made, or of one that waits since an earlier visit. */
export const creditPurchase = ({ payment, transactionReceipt, transactionState }: IapTransaction) =>
  post(api.rechargeApple_pay_notify, { payment, transactionReceipt, transactionState })
export const recoverPurchase = (transaction: IapTransaction) =>
  post(api.rechargeRecovery_pay, { trans_data: [transaction] })

export const coinSwitches = () => cm<CoinSwitches>(api.indexApple_pay_status)

/** The person's address book. */
export const addresses = () => cm<{ lists: ShippingAddress[] }>(api.centerAddress)
export const address = (id: Id) => post<{ info: ShippingAddress }>(api.getAddressDetil, { id })
/** A new one has no `id` yet. */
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
  post(api.couponReceive_action, { id }, { isAllres: true, showToast: false })
/** The same on the older pages. What the service says to it is shown. */
export const takeCoupon = (id: number) => post(api.couponReceiveAction, { id }, { showToastSuccess: true })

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

// What the person has by now. Nobody is told when even this gets no answer.

const quietly = { showToast: false }

export const ownsCourse = (id: Id) =>
  isThere(
    () => cm<Bundle>(api.thirdCourseBinding, { id }, quietly),
    ({ buy_status }) => Number(buy_status) === 1,
  )

export const ownsClass = (id: Id) =>
  isThere(
    () => cm<{ info: { buy_status: number } }>(api.thirdClassesInfo, { id }, quietly),
    ({ info }) => info.buy_status === 1,
  )

/** What comes by post can be ordered again: the newest of its orders that are paid. */
export const hasOrdered = (keyword: string) =>
  oneMore(
    () => cm<{ lists: ListedOrder[] }>(api.orderIndex, { page: 1, type: 0, keyword }, quietly),
    ({ lists }) => newestPaid(lists),
  )

type ListedOrder = OrderState & { id: number }

/** 0: there is none. */
export const newestPaid = (orders: readonly ListedOrder[]) =>
  Math.max(0, ...orders.filter(isPaid).map(({ id }) => id))

export const isOrderPaid = (id: Id) =>
  isThere(
    () => cm<{ info: OrderState }>(api.centerOrderInfo, { id }, quietly),
    ({ info }) => isPaid(info),
  )

export const holdsCoupon = (id: number) =>
  isThere(
    () => cm<{ lists: Coupon[] }>(api.couponMine, { type: 0, page: 1, limit: 100 }, quietly),
    ({ lists }) => lists.some(coupon => coupon.id === id),
  )

/** A buyer is asked for their number only where the service has none. */
export const hasGivenMobile = (order_id: Id) =>
  isThere(
    () => payment(order_id),
    ({ info }) => Boolean(info.mobile),
  )
