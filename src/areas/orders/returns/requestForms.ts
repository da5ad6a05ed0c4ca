import { api, cm, post, type Reply, type RequestOptions } from '@/request'
import type { HubName } from '../actions/actions'
import type { RefundForm } from '../types'

/** 1: a refund before the parcel is sent. 2: a return of the goods. */
export type ReturnKind = 1 | 2

export const reasons: Record<ReturnKind, readonly string[]> = {
  1: ['不想要了', '买错了', '其他原因'],
  2: ['商品损坏/包装脏污', '少/错商品', '发错货', '其他', '价格变化', '买多/买错/不满意', '质量问题'],
}

/** What differs between the two generations of the page. */
interface RequestForm {
  load(id: string | undefined, options: RequestOptions): Promise<Reply<RefundForm>>
  /** The page also shows the freight of returns, and the number of pieces. */
  tellsAll?: true
  /** A dialog first reminds people to refuse a parcel that is on its way. */
  reminds?: true
  /** How long a refusal is shown; meanwhile nothing can be sent. */
  refusalMs?: number
  /** The page closes after this time. By default it stays and shows `SentNotice`. */
  leavesAfterMs?: number
}

export const requestForms: Record<HubName, RequestForm> = {
  mall: {
    load: (id, options) => cm(api.centerRefund, { id }, options),
    reminds: true,
    refusalMs: 5000,
  },
  older: {
    load: (id, options) => post(api.centerRefund, { id }, options),
    tellsAll: true,
    leavesAfterMs: 700,
  },
}
