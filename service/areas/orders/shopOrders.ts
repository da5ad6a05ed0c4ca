import type {
  OrderRefund,
  OrderReply,
  OrdersReply,
  OrderStatusTab,
  ShopOrder,
  TrackingReply,
} from '@/areas/orders/types'
import { getMyDate } from '@/utils/dates'
import { yuan } from '@/utils/money'
import { get, paged, post, Refuse, type Call } from '../../core'
import type { Order } from '../shop/order'
import { ordersOf, requiredOrder } from '../shop/orders'
import { awaitOtherSide } from './otherSide'

const statusNames: Record<Exclude<Order['status'], 5>, string> = {
  0: '待付款',
  1: '待发货',
  2: '待收货',
  3: '已完成',
  4: '已取消',
}
const refundNames = ['退款中', '已退款', '待审核', '退货中', '已退货']

/** Lists have two statuses for a finished order: 30 before it is rated, 31 afterwards. */
const listedStatus = ({ status, rated }: Order) => (status === 3 ? (rated ? 31 : 30) : status)

const shopOrder = (order: Order): ShopOrder => ({
  id: order.id,
  order_no: order.order_no,
  status: order.status,
  status_name: order.status === 5 ? refundNames[order.refund_status]! : statusNames[order.status],
  refund_status: order.refund_status,
  images: order.lines.map(({ cover_img }) => cover_img),
  num: order.lines.reduce((sum, { num }) => sum + num, 0),
  pay_amount: yuan(order.due),
  type: order.isForPoints ? 3 : 1,
})

/** The tabs of the list, each with the status of its orders. */
const tabs: [name: string, status?: Order['status']][] = [
  ['全部'],
  ['待付款', 0],
  ['待发货', 1],
  ['待收货', 2],
  ['已完成', 3],
  ['退款/售后', 5],
]

/** Whether an order matches the keyword of a search. */
export function isSought(call: Call, { order_no, lines }: Order): boolean {
  const keyword = call.text('keyword').trim().toLowerCase()
  return [order_no, ...lines.map(({ title }) => title)].some(text => text.toLowerCase().includes(keyword))
}

function list(call: Call): OrdersReply {
  const all = ordersOf(call).filter(({ kind }) => kind === 'product')
  const within = (type: number) => all.filter(({ status }) => [undefined, status].includes(tabs[type]?.[1]))
  const types = tabs.map(([name], type): OrderStatusTab => ({ type, name, num: within(type).length }))
  const wanted = within(call.number('type')).filter(order => isSought(call, order))
  const { rows, total_page } = paged(call, wanted)
  return {
    types,
    lists: rows.map(order => ({ ...shopOrder(order), status: listedStatus(order) })),
    total_page,
  }
}
get('index', 'order/index', list)
get('index', 'center/order', list)

function refundOf({ refund }: Order): OrderRefund | [] {
  if (!refund) return []
  const { reason, refused, parcel } = refund
  return {
    refund_reason: reason,
    refuse_reason: refused,
    refund_no: parcel?.no,
    refund_name: parcel?.carrier,
  }
}

/** Lines are rated one by one, by ids of their own. */
export const lineId = (order: Order, index: number) => order.id * 100 + index

get('index', 'order/info', (call): OrderReply => {
  const order = requiredOrder(call, 'id')
  const { lines, total, freight, promotion = 0, coupon, points, address, parcel, rated } = order
  return {
    info: {
      ...shopOrder(order),
      evaluation_status: rated ? 1 : 0,
      evaluation_time: rated ? getMyDate(rated) : undefined,
      amount: yuan(total),
      freight_money: yuan(freight),
      promotion_money: yuan(promotion),
      deduction_money: yuan(points?.saved ?? 0),
      coupon_money: yuan(coupon?.saved ?? 0),
      deduction_score: points?.score ?? 0,
      contact_name: address?.name ?? '',
      contact_mobile: address?.mobile ?? '',
      contact_address: address ? address.province + address.city + address.district + address.address : '',
      delivery_time: parcel && getMyDate(parcel.sent),
      delivery_name: parcel?.carrier,
      delivery_no: parcel?.no,
      remark: order.remark,
      create_time: getMyDate(order.created),
    },
    lists: lines.map((line, index) => ({
      id: lineId(order, index),
      img: line.cover_img,
      title: line.title,
      spec_name: line.spec_name ?? '',
      unit_price: yuan(line.price),
      buy_num: line.num,
      unit_type: line.kind === 'product' ? 1 : 0,
      type: line.kind === 'product' ? 1 : 0,
    })),
    refund: refundOf(order),
  }
})

/** Where a parcel has been, each so many hours after it was sent. */
const stations: [hours: number, context: string][] = [
  [7, '【杭州市】快件已到达西湖区营业点，派送员：王师傅，电话：13800009999，正在派送途中，请您准备签收'],
  [3, '【杭州市】快件已到达杭州转运中心'],
  [0, '【北京市】飞鸽速运 已收取快件'],
]

get('index', 'order/order_delivery', (call): TrackingReply => {
  const order = requiredOrder(call, 'id')
  const parcel = call.number('type', 1) === 2 ? order.refund?.parcel : order.parcel
  if (!parcel) throw new Refuse('暂无物流信息')
  const { carrier, no, sent } = parcel
  const passed = stations.filter(([hours]) => sent + hours * 3_600_000 <= Date.now())
  return {
    info: { delivery_name: carrier, delivery_no: no },
    lists: passed.map(([hours, context]) => ({ context, time: getMyDate(sent + hours * 3_600_000, true) })),
  }
})

/** Adds an endpoint with which the buyer changes an order. It refuses orders for which `canBe` is false. */
function action(path: string, canBe: (order: Order) => boolean, run: (order: Order) => void): void {
  post('index', `order/${path}`, call => {
    const order = requiredOrder(call, 'id')
    if (!canBe(order)) throw new Refuse('订单状态已更新，请刷新后重试')
    run(order)
    awaitOtherSide(call.world, order)
  })
}

action(
  'order_cancel',
  ({ status }) => status === 0,
  order => void (order.status = 4),
)
action(
  'order_confirm',
  ({ status }) => status === 2,
  order => void (order.status = 3),
)
action(
  'order_del',
  ({ status, refund_status }) =>
    status === 3 || status === 4 || (status === 5 && [1, 4].includes(refund_status)),
  order => void (order.isDeleted = true),
)
action(
  'remind_delivery',
  ({ status }) => status === 1,
  () => {},
)
