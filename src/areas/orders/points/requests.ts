import type { Prepared, ShippingAddress } from '@/areas/shop'
import { api, cm, post } from '@/request'
import type { PointsCheckoutReply, PointsGoodsReply } from './types'

export const pointsGoods = (id?: string) => cm<PointsGoodsReply>(api.integralInfo, { id })

/** What the person is about to order. */
interface Wanted {
  id?: string
  spec_id?: string
  num: string
  address_id?: ShippingAddress['id']
}
export const pointsCheckout = (wanted: Wanted) => cm<PointsCheckoutReply>(api.integralDirect, wanted)

export const orderForPoints = (order: object) => post<Prepared>(api.integralDirectAction, order)
