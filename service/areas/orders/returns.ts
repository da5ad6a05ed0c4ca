import type { RefundForm, ReturnReply } from '@/areas/orders/types'
import { yuan } from '@/utils/money'
import { get, post, Refuse, type Call } from '../../core'
import type { Order } from '../shop/order'
import { requiredOrder } from '../shop/orders'
import { awaitOtherSide, carriers, newParcel } from './otherSide'

/** An order that can be refunded. Once it is sent, the goods have to come back first. */
function returnable(call: Call): Order {
  const order = requiredOrder(call, 'id')
  if (order.status !== 1 && order.status !== 2) throw new Refuse('该订单暂不能申请售后')
  return order
}

/** The older pages ask for it with POST. */
function form(call: Call): RefundForm {
  const { order_no, status, freight, due, lines } = returnable(call)
  return {
    info: {
      order_no,
      status,
      pay_amount: yuan(due),
      freight_money: yuan(freight),
      refund_amount: yuan(status === 1 ? due : due - freight),
    },
    lists: lines.map(({ cover_img, title, spec_name, price, num }) => ({
      object_img: cover_img,
      object_title: title,
      spec_name,
      pay_amount: yuan(price),
      buy_num: num,
    })),
  }
}
get('index', 'order/refund', form)
post('index', 'order/refund', form)

post('index', 'order/refund_action', call => {
  const order = returnable(call)
  const isReturn = order.status === 2
  const reason = call.required('reason')
  const explain = isReturn ? call.text('explain') : ''
  if (isReturn && !explain) throw new Refuse('商品已发货，请填写退货说明')
  order.refund = { reason, explain, images: call.text('images'), isReturn }
  Object.assign(order, { status: 5, refund_status: 2 })
  awaitOtherSide(call.world, order)
})

get('index', 'order/delivery', (): ReturnReply => ({
  lists: carriers,
  info: {
    refund_name: 'Quillon教育售后部',
    refund_phone: '400-000-0000',
    refund_address: '浙江省杭州市滨江区长河路1号2号楼一层收发室',
  },
}))

post('index', 'order/refund_no', call => {
  const order = requiredOrder(call, 'id')
  if (order.status !== 5 || order.refund_status !== 3 || !order.refund)
    throw new Refuse('该订单不需要退货单号')
  const carrier = carriers.find(({ code }) => code === call.required('refund_code'))
  if (!carrier) throw new Refuse('请选择物流公司')
  order.refund.parcel = newParcel(call.required('refund_no'), carrier)
  awaitOtherSide(call.world, order)
})
