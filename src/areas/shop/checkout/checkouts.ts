import { modal, toast } from '@/phone/overlays'
import { reLaunch, type Query } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import { exits, type Exit } from '../purchase/exits'
import type { Way } from '../purchase/purchaseRow'

/** Everything that the service can be told about an order. Each checkout lists which of it its endpoints take. */
export interface OrderFields {
  id: number | string | undefined
  /** The ids of the ticked add-ons. */
  purchase_ids: string
  spec_id: number | string
  address_id: number | undefined
  /** The scene and the advertisement that led here. */
  sce: string
  from: string
  remark: string
  /** 1: a part is paid with points. */
  type: 0 | 1
  /** The coupons that the service has applied, and the one that the person has chosen. */
  mc_ids: string | undefined
  mc_id: number | ''
  payment: number | undefined
}
export type Field = Exclude<keyof OrderFields, 'id'>

/** What differs between the checkouts. */
export interface Checkout {
  sells: 'course' | 'class' | 'product'
  /** The endpoint that tells whether it is bought: that of the page before. Posted goods are looked for among the orders. */
  goods?: Endpoint
  /** "taken": the service has applied the coupons. "chosen": the person chooses one. */
  coupons: 'taken' | 'chosen'
  /**
   * "fixed": WeChat, or coins if iPhones pay this kind of goods with them. "offered": the person chooses one of the ways
   * that the service offers.
   */
  ways: 'fixed' | 'offered'
  /** The endpoint for the price, and what it is sent besides the id. */
  price: Endpoint
  priceFields: readonly Field[]
  /** The endpoint that makes the order, and what it is sent. A payment with coins may need other fields. */
  order: Endpoint
  orderFields: readonly Field[]
  coinOrderFields?: readonly Field[]
  /** The endpoint that prepares the payment; left out if `order` does that, too. */
  prepare?: Endpoint
  /** Only for goods that are delivered. */
  delivery?: Delivery
  /** The text for the freight; by default the service's amount. */
  freight?: string
  takesPoints?: boolean
  takesRemark?: boolean
  /** The text before a coupon's last day. */
  couponUntil?: string
  /** The title of the dialog with the service's reason not to sell it. The page closes after it. */
  refusal?: { title: string; leave?: () => void }
  /** The buttons that lead on after a payment, and after a failed one. */
  next: Exit
  leave?: Exit
}

interface Delivery {
  /** Which address an order opens with: the default one, or the one that the person picked last. */
  opensWith: 'default' | 'picked'
  /** The reply with the price also has the address. */
  comesWithPrice?: true
  /** The `address_id` that is sent while there is no address. */
  none?: 0
  /** The address is needed before the popup for coins opens. */
  precedesCoins?: true
  /** Tells the person that the address is missing. */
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

const older = { coupons: 'taken', ways: 'fixed' } as const
const newer = { coupons: 'chosen', ways: 'offered' } as const

export const checkouts = {
  olderCourse: () => ({
    ...older,
    sells: 'course',
    goods: api.courseInfo,
    price: api.coursePayment,
    priceFields: ['purchase_ids'],
    order: api.coursePaymentAction,
    orderFields: ['mc_ids', 'purchase_ids', 'type', 'from'],
    coinOrderFields: ['mc_ids', 'purchase_ids', 'type', 'from', 'payment'],
    takesPoints: true,
    next: exits.studyCentre,
  }),
  olderProduct: () => ({
    ...older,
    sells: 'product',
    price: api.productPayment,
    priceFields: ['purchase_ids', 'address_id', 'spec_id'],
    order: api.productPaymentAction,
    orderFields: ['mc_ids', 'spec_id', 'purchase_ids', 'type', 'address_id', 'remark', 'payment', 'from'],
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
    goods: api.classesInfo,
    price: api.classesPayment,
    priceFields: [],
    order: api.classesPayment_action,
    orderFields: ['address_id', 'from'],
    coinOrderFields: ['mc_ids', 'purchase_ids', 'type', 'address_id', 'payment', 'from'],
    delivery: olderDelivery,
    freight: '0',
    refusal: { title: '温馨提醒', leave: () => reLaunch('pages/study/study') },
    next: exits.studyCentre,
  }),

  product: () => ({
    ...newer,
    sells: 'product',
    price: api.thirdProductPayment,
    priceFields: ['purchase_ids', 'address_id', 'spec_id'],
    order: api.thirdProductPaymentAction,
    orderFields: ['mc_id', 'purchase_ids', 'type', 'from', 'payment', 'address_id', 'spec_id', 'sce'],
    prepare: api.thirdProductOrderPay,
    delivery: newerDelivery,
    couponUntil: '有效期至',
    next: exits.postedOrders,
    leave: exits.unpaidOrder,
  }),
  course: () => ({
    ...newer,
    sells: 'course',
    goods: api.thirdCourseInfo,
    price: api.thirdCoursePayment,
    priceFields: ['purchase_ids'],
    order: api.thirdCoursePaymentAction,
    orderFields: ['mc_id', 'purchase_ids', 'type', 'from', 'payment'],
    couponUntil: '有效期至',
    next: exits.ownCourses,
  }),
  /** From the pages that describe courses and classes. */
  described: ({ type, order_addr }) =>
    type === '1'
      ? {
          ...newer,
          sells: 'course',
          goods: api.thirdCourseDetails,
          price: api.thirdCoursePayment,
          priceFields: ['purchase_ids'],
          order: api.thirdCoursePaymentAction,
          orderFields: ['mc_id', 'purchase_ids', 'type', 'from', 'payment', 'sce'],
          coinOrderFields: ['mc_id', 'purchase_ids', 'type', 'from', 'payment'],
          next: exits.ownCourses,
        }
      : {
          ...newer,
          sells: 'class',
          goods: api.thirdClassesInfo,
          price: api.thirdClassesPayment,
          priceFields: ['purchase_ids'],
          order: api.thirdClassesPayment_action,
          orderFields: ['mc_id', 'from', 'payment', 'address_id'],
          delivery: order_addr === '1' ? newerDelivery : undefined,
          next: exits.ownCourses,
        },
} satisfies Record<string, (query: Query) => Checkout>

export type CheckoutName = keyof typeof checkouts
