/** What a buyer can do with an order of posted goods. */
export type OrderAction =
  | 'toPay'
  | 'pay'
  | 'cancel'
  | 'remind'
  | 'refund'
  | 'return'
  | 'follow'
  | 'confirm'
  | 'rate'
  | 'delete'
  | 'waybill'
  | 'followReturn'

interface State {
  name: string
  line: string
  icon: string
  isUnpaid?: true
  /** The buttons in a list, and on the order's own page. */
  list: readonly OrderAction[]
  detail: readonly OrderAction[]
}

const done = { name: '已完成', line: '感谢对我们产品的使用', icon: 'passed' }
const givenBack = { line: '售后无忧', icon: 'after-sale', list: [], detail: [] }

/** The states of an order of posted goods: by `status`, for returns (5) also by `refund_status`. */
const states: Record<string, State> = {
  '0': {
    name: '待付款',
    line: '去付款',
    icon: 'pending-payment',
    isUnpaid: true,
    list: ['toPay'],
    detail: ['cancel', 'pay'],
  },
  '1': {
    name: '待发货',
    line: '你的商品已成功出库啦，我们会以最快的速度发货',
    icon: 'send-gift-o',
    list: ['refund'],
    detail: ['remind'],
  },
  '2': {
    name: '待收货',
    line: '你的宝贝已经在路上啦',
    icon: 'logistics',
    list: ['return', 'follow', 'confirm'],
    detail: ['confirm'],
  },
  '30': { ...done, list: ['delete', 'rate'], detail: ['rate'] },
  '31': { ...done, list: ['delete'], detail: [] },
  '4': {
    name: '已取消',
    line: '你的订单已取消，感谢对我们产品的使用',
    icon: 'close',
    isUnpaid: true,
    list: ['delete'],
    detail: ['delete'],
  },
  '5/0': { ...givenBack, name: '退款中' },
  '5/1': { ...givenBack, name: '已退款', list: ['delete'], detail: ['delete'] },
  '5/2': { ...givenBack, name: '待审核' },
  '5/3': { ...givenBack, name: '退货中', list: ['followReturn'], detail: ['waybill', 'followReturn'] },
  '5/4': { ...givenBack, name: '已退货', list: ['delete'], detail: ['delete'] },
}

export interface OrderState {
  status: number
  refund_status?: number
  evaluation_status?: number
}

/** For finished orders, lists have the `status` 30 or 31 (rated); an order's own page has 3 and `evaluation_status`. */
export function stateOf({ status, refund_status, evaluation_status }: OrderState): State | undefined {
  if (status === 5) return states[`5/${refund_status}`]
  if (status === 3 && evaluation_status !== undefined) return states[evaluation_status ? '31' : '30']
  return states[String(status)]
}

/** Whether the order was paid, even if it was returned later. */
export const isPaid = (order: OrderState) => order.status > 0 && !stateOf(order)?.isUnpaid
