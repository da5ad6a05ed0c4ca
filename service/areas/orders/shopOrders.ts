import type { OrderReply, ShopOrder } from '@/areas/orders/types'
import { timeFormat } from '@/utils/dates'
import { yuan } from '@/utils/money'
import { get } from '../../core'
import { requiredOrder, type Order } from './orders'

const statusNames = ['待付款', '待发货', '待收货', '已完成', '已取消', '售后']

/** An order as lists tell of it. */
export const shopOrder = (order: Order): ShopOrder => ({
  id: order.id,
  order_no: order.order_no,
  status: order.status,
  status_name: statusNames[order.status]!,
  refund_status: order.refund_status,
  images: order.lines.map(({ cover_img }) => cover_img),
  num: order.lines.reduce((sum, { num }) => sum + num, 0),
  pay_amount: yuan(order.due),
  type: 1,
})

get('index', 'order/info', (call): OrderReply => {
  const order = requiredOrder(call, 'id')
  const { lines, total, freight, coupon, points, address, remark, created } = order
  return {
    info: {
      ...shopOrder(order),
      evaluation_status: 0,
      amount: yuan(total),
      freight_money: yuan(freight),
      promotion_money: yuan(0),
      deduction_money: yuan(points?.saved ?? 0),
      coupon_money: yuan(coupon?.saved ?? 0),
      deduction_score: points?.score ?? 0,
      contact_name: address?.name ?? '',
      contact_mobile: address?.mobile ?? '',
      contact_address: address ? address.province + address.city + address.district + address.address : '',
      remark,
      create_time: timeFormat(created / 1000),
    },
    lists: lines.map(line => ({
      id: line.id,
      img: line.cover_img,
      title: line.title,
      spec_name: line.spec_name ?? '',
      unit_price: yuan(line.price),
      buy_num: line.num,
      unit_type: line.kind === 'product' ? 1 : 0,
    })),
    refund: [],
  }
})
