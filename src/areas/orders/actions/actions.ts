import type { OrderAction } from '@/areas/shop'
import type { QueryInput, Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'

/** What a person can do with an order of what comes by post. */
interface Action {
  name: string
  /** It leads to a page of the hub; `query` goes along with the order's id. */
  opens?: Place
  query?: QueryInput
  /** Asked first, as `modal` asks. */
  ask?: { title?: string; content: string; confirmText?: string; accent?: 'cancel' }
  /** What does it, and what is said then. */
  does?: Endpoint
  done?: string
  /** The `status` that an order has then. */
  becomes?: number
  /** The one that most people are here for. */
  isMain?: true
}

type Place = 'order' | 'refund' | 'tracking' | 'waybill' | 'rating'

export const actions = {
  toPay: { name: '去支付', opens: 'order', isMain: true },
  /** How, the order's own page knows. */
  pay: { name: '立即支付', isMain: true },
  cancel: {
    name: '取消订单',
    ask: { title: '取消订单', content: '是否确定取消订单？' },
    does: api.centerOrderCancel,
    done: '订单取消成功！',
    becomes: 4,
  },
  remind: { name: '提醒发货', does: api.centerRemindDelivery, done: '提醒成功！', isMain: true },
  confirm: {
    name: '确认收货',
    ask: { title: '确认收货', content: '是否确认收货？', confirmText: '确认' },
    does: api.centerOrderConfirm,
    done: '确认收货成功！',
    becomes: 3,
    isMain: true,
  },
  delete: {
    name: '删除订单',
    ask: { title: '删除订单', content: '是否确定删除订单？' },
    does: api.centerOrderDel,
    done: '订单删除成功！',
  },
  refund: { name: '申请退款', opens: 'refund', query: { type: 1 } },
  return: { name: '申请退货', opens: 'refund', query: { type: 2 } },
  follow: { name: '查看物流', opens: 'tracking', query: { type: 1 } },
  followReturn: { name: '查看物流', opens: 'tracking', query: { type: 2 } },
  waybill: { name: '退货单号', opens: 'waybill', isMain: true },
  rate: { name: '去评价', opens: 'rating', isMain: true },
  view: { name: '查看订单', opens: 'order' },
} satisfies Record<OrderAction | 'view', Action>

export type ActionName = keyof typeof actions

interface Hub {
  /** Where its list comes from. */
  orders: Endpoint
  routes: Record<Place, Route>
  /** Its cards say that they can be opened. */
  namesView?: true
  /** Where it asks and tells otherwise. */
  own?: Partial<Record<ActionName, Partial<Action>>>
  /** So many ms its list stands still after an order has changed. */
  pause?: number
  /** How many orders each tab has is told when the list opens, and not again. */
  countsOnce?: true
}

export type HubName = 'mall' | 'older'

/** Both generations show the same orders. */
export const hubs: Record<HubName, Hub> = {
  mall: {
    orders: api.orderIndex,
    routes: {
      order: 'pages2/ptGoodsDetail/orderDetail',
      refund: 'pages2/ptGoodsDetail/order_refuse',
      tracking: 'pages2/ptGoodsDetail/order_logistics',
      waybill: 'pages2/ptGoodsDetail/order_refuse_logistics',
      rating: 'pages2/ptGoodsDetail/order_evaluation',
    },
    namesView: true,
  },
  older: {
    orders: api.centerOrder,
    routes: {
      order: 'pages1/user/orderForm/oderDetil',
      refund: 'pages1/user/orderForm/oder_refund',
      tracking: 'pages1/user/orderForm/Logistics',
      waybill: 'pages1/user/orderForm/refund_odd',
      rating: 'pages1/user/orderForm/order_evaluation',
    },
    own: { cancel: { ask: { content: '确定取消订单吗？', accent: 'cancel' }, done: '订单已取消' } },
    pause: 700,
    countsOnce: true,
  },
}

export const actionOf = (hub: Hub, name: ActionName): Action => ({ ...actions[name], ...hub.own?.[name] })
