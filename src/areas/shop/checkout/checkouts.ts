import { modal, toast } from '@/phone/overlays'
import { reLaunch, type Query } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import { exits, type Exit } from '../purchase/exits'
import type { Way } from '../purchase/usePurchase'

/** What the service is told of an order, by its own names. */
export interface OrderFields {
  id: number | string | undefined
  /** What goes along. */
  purchase_ids: string
  spec_id: number | string
  address_id: number | undefined
  /** The scene and the advertisement that led here. */
  sce: string
  from: string
  remark: string
  /** 1: points pay their part. */
  type: 0 | 1
  /** The coupons that the service has taken off, or the one that the person has chosen. */
  mc_ids: string | undefined
  mc_id: number | ''
  payment: number | undefined
}
export type Field = Exclude<keyof OrderFields, 'id'>

/** What the checkouts differ in. */
export interface Checkout {
  sells: 'course' | 'class' | 'product'
  /** The service has taken off what it can, or the person chooses a coupon. */
  coupons: 'taken' | 'chosen'
  /**
   * There is one way to pay: WeChat, or on iPhones coins, where this kind of goods is paid so. Or the person chooses one
   * of those that the service offers.
   */
  ways: 'fixed' | 'offered'
  /** Said at the button, however many lines there are. */
  count?: 1
  /** Where the price is asked for, and with what beside the id. */
  price: Endpoint
  asks: readonly Field[]
  /** Where the order is made, and what it says. With coins it may say something else. */
  order: Endpoint
  says: readonly Field[]
  saysWithCoins?: readonly Field[]
  /** Prepares the payment, where the reply to the order doesn't. */
  prepare?: Endpoint
  /** Another try pays the same order. */
  keepsOrder?: boolean
  /** It goes to an address. */
  delivery?: Delivery
  /** What that costs, where the service doesn't say it. */
  freight?: string
  takesPoints?: boolean
  takesRemark?: boolean
  /** Coins are paid at once: nobody is shown first how many they have. */
  hurriesCoins?: boolean
  /** Said before a coupon's last day. */
  couponUntil?: string
  /** Told over the service's reason not to sell it. There is nothing more to see then, and the page is left. */
  refusal?: { title: string; leave?: () => void }
  /** Where the person goes on after a payment, and after one that failed. */
  next: Exit
  leave?: Exit
}

interface Delivery {
  /** Which address an order opens with: the default one, or the one that the person picked last. */
  opensWith: 'default' | 'picked'
  /** The price is told with the address that it holds for. */
  comesWithPrice?: true
  /** What the service is told as long as there is none. */
  none?: 0
  /** It has to be there before the person sees their coins. */
  precedesCoins?: true
  /** Tells the person that there is none. */
  ask(way?: Way): void
}

const olderDelivery: Delivery = {
  opensWith: 'default',
  none: 0,
  precedesCoins: true,
  ask(way) {
    const content = `为方便${way === 'coins' ? '老师' : ''}邮寄相关书籍，请完善收获地址！`
    void modal({ title: '温馨提示', content, showCancel: false })
  },
}
const newerDelivery: Delivery = {
  opensWith: 'picked',
  comesWithPrice: true,
  ask: () => toast('请添加地址', 2000),
}

const older = { coupons: 'taken', ways: 'fixed', count: 1 } as const
const newer = { coupons: 'chosen', ways: 'offered' } as const

export const checkouts = {
  olderCourse: () => ({
    ...older,
    sells: 'course',
    price: api.coursePayment,
    asks: ['purchase_ids'],
    order: api.coursePaymentAction,
    says: ['mc_ids', 'purchase_ids', 'type', 'from'],
    saysWithCoins: ['mc_ids', 'purchase_ids', 'type', 'from', 'payment'],
    takesPoints: true,
    next: exits.studyCentre,
  }),
  olderProduct: () => ({
    ...older,
    sells: 'product',
    price: api.productPayment,
    asks: ['purchase_ids', 'address_id', 'spec_id'],
    order: api.productPaymentAction,
    says: ['mc_ids', 'spec_id', 'purchase_ids', 'type', 'address_id', 'remark', 'payment', 'from'],
    prepare: api.productOrderPay,
    delivery: olderDelivery,
    takesPoints: true,
    takesRemark: true,
    refusal: { title: '温馨提示' },
    next: exits.orders,
  }),
  olderClass: () => ({
    ...older,
    sells: 'class',
    price: api.classesPayment,
    asks: [],
    order: api.classesPayment_action,
    says: ['address_id', 'from'],
    saysWithCoins: ['mc_ids', 'purchase_ids', 'type', 'address_id', 'payment', 'from'],
    delivery: olderDelivery,
    freight: '0',
    refusal: { title: '温馨提醒', leave: () => reLaunch('pages/study/study') },
    next: exits.studyCentre,
  }),

  product: () => ({
    ...newer,
    sells: 'product',
    price: api.thirdProductPayment,
    asks: ['purchase_ids', 'address_id', 'spec_id'],
    order: api.thirdProductPaymentAction,
    says: ['mc_id', 'purchase_ids', 'type', 'from', 'payment', 'address_id', 'spec_id', 'sce'],
    prepare: api.thirdProductOrderPay,
    keepsOrder: true,
    delivery: newerDelivery,
    couponUntil: '有效期至',
    next: exits.postedOrders,
    leave: exits.unpaidOrder,
  }),
  course: () => ({
    ...newer,
    sells: 'course',
    price: api.thirdCoursePayment,
    asks: ['purchase_ids'],
    order: api.thirdCoursePaymentAction,
    says: ['mc_id', 'purchase_ids', 'type', 'from', 'payment'],
    hurriesCoins: true,
    couponUntil: '有效期至',
    next: exits.ownCourses,
  }),
  /** From the pages that describe courses and classes. */
  described: ({ type, order_addr }) =>
    type === '1'
      ? {
          ...newer,
          sells: 'course',
          price: api.thirdCoursePayment,
          asks: ['purchase_ids'],
          order: api.thirdCoursePaymentAction,
          says: ['mc_id', 'purchase_ids', 'type', 'from', 'payment', 'sce'],
          saysWithCoins: ['mc_id', 'purchase_ids', 'type', 'from', 'payment'],
          next: exits.ownCourses,
        }
      : {
          ...newer,
          sells: 'class',
          price: api.thirdClassesPayment,
          asks: ['purchase_ids'],
          order: api.thirdClassesPayment_action,
          says: ['mc_id', 'from', 'payment', 'address_id'],
          delivery: order_addr === '1' ? newerDelivery : undefined,
          next: exits.ownCourses,
        },
} satisfies Record<string, (query: Query) => Checkout>

export type CheckoutName = keyof typeof checkouts
