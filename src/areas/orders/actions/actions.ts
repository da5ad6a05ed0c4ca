import type { OrderAction } from '@/areas/shop'
import type { QueryInput, Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'

/** A button of an order of posted goods. */
interface Action {
  name: string
  /** The page that the button opens, with the order's id and `query`. */
  opens?: Place
  query?: QueryInput
  /** The dialog that asks for confirmation first. */
  ask?: { title?: string; content: string; confirmText?: string; accent?: 'cancel' }
  /** The endpoint that the button calls, and the toast after it has worked. */
  does?: Endpoint
  done?: string
  /** The order's `status` after it has worked: it tells what became of a lost reply. */
  becomes?: number
  /** Drawn in the main colour. */
  isMain?: true
}

type Place = 'order' | 'refund' | 'tracking' | 'waybill' | 'rating'

export const actions = {
  toPay: { name: '去支付', opens: 'order', isMain: true },
  /** The page passes its own way to pay to `useOrderActions`. */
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

/** The order pages exist in two generations, which show the same orders. */
interface Hub {
  orders: Endpoint
  routes: Record<Place, Route>
  /** Orders in the list have a button 查看订单. */
  namesView?: true
  /** What differs from `actions`. */
  own?: Partial<Record<ActionName, Partial<Action>>>
  /** How long after a change the list is loaded anew; at once by default. */
  renewsAfterMs?: number
}

export type HubName = 'mall' | 'older'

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
    renewsAfterMs: 700,
  },
}

export const actionOf = (hub: Hub, name: ActionName): Action => ({ ...actions[name], ...hub.own?.[name] })
