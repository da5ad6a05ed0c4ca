import { api, cm, post, type Reply, type RequestOptions } from '@/request'
import type { HubName } from '../actions/actions'
import type { RefundForm } from '../types'

/** 1: a refund before the parcel is sent. 2: a return of the goods. */
export type ReturnKind = 1 | 2

export const reasons: Record<ReturnKind, readonly string[]> = {
  1: ['不想要了', '买错了', '其他原因'],
  2: ['商品损坏/包装脏污', '少/错商品', '发错货', '其他', '价格变化', '买多/买错/不满意', '质量问题'],
}

interface Form {
  /** The page closes after this time. By default it stays and shows `SentNotice`. */
  leavesAfterMs?: number
}

/** What differs between the two generations of the page that asks for a refund or return. */
interface RequestForm extends Form {
  load(id: number | undefined, options: RequestOptions): Promise<Reply<RefundForm>>
  showsVersions?: true
  /** Shows the freight also for returns. */
  showsReturnFreight?: true
  /** A dialog first reminds people to refuse a parcel that is on its way. */
  reminds?: true
  /** How long a refusal is shown; meanwhile nothing can be sent. */
  refusalMs?: number
}

export const requestForms: Record<HubName, RequestForm> = {
  mall: {
    load: (id, options) => cm(api.centerRefund, { id }, options),
    showsVersions: true,
    reminds: true,
    refusalMs: 5000,
  },
  older: {
    load: (id, options) => post(api.centerRefund, { id }, options),
    showsReturnFreight: true,
    leavesAfterMs: 700,
  },
}

/** The same for the page that takes the tracking number of returned goods. */
interface WaybillForm extends Form {
  /** The toast when no number was typed. */
  asksForNumber: string
  /** The page also shows where the goods are sent to. */
  showsPlace?: true
}

export const waybillForms: Record<HubName, WaybillForm> = {
  mall: { asksForNumber: '请填写物流单号', showsPlace: true },
  older: { asksForNumber: '请填写订单号', leavesAfterMs: 1200 },
}
