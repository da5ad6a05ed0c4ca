import type { Prepared, ShippingAddress } from '@/areas/shop'
import { api, cm, failed, post, type Reply } from '@/request'
import type { OrdersReply, ShopOrder } from '../types'
import type { PointsCheckoutReply, PointsGoodsReply } from './types'

export const pointsGoods = (id?: string) => cm<PointsGoodsReply>(api.integralInfo, { id })

/** What is ordered, as the service is asked for its price. */
interface Wanted {
  id?: string
  spec_id?: string
  num: string
  address_id?: ShippingAddress['id']
}
export const pointsCheckout = (wanted: Wanted) => cm<PointsCheckoutReply>(api.integralDirect, wanted)

export const payPointsOrder = (order_id?: number) => post<Prepared>(api.integralOrder_pay, { order_id })

/** What was ordered here last. */
async function lastOrder(): Promise<Reply<Pick<ShopOrder, 'id' | 'status'>>> {
  const reply = await cm<OrdersReply>(api.orderIndex, { page: 1, type: 0, keyword: '' }, { showToast: false })
  if (failed(reply)) return reply
  const mine = (reply.lists ?? []).filter(({ type }) => Number(type) === 3)
  return mine.reduce((last, order) => (order.id > last.id ? order : last), { id: 0, status: 0 })
}

/** Makes an order, and never a second one because the reply to the first was lost: that one is found among the orders. */
export async function orderForPoints(order: object): Promise<Reply<Prepared>> {
  const before = await lastOrder()
  if (failed(before)) return before
  const reply = await post<Prepared>(api.integralDirectAction, order)
  if (reply !== undefined) return reply
  const last = await lastOrder()
  if (failed(last) || last.id === before.id) return undefined
  return { order_id: last.id, type: Number(last.status) === 0 ? 1 : 2 }
}
