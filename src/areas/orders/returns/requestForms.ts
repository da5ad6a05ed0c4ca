import { api, cm, post, type Reply, type RequestOptions } from '@/request'
import type { HubName } from '../actions/actions'
import type { RefundForm } from '../types'

/** 1: the money back, before anything is sent. 2: the goods go back, too. */
export type ReturnKind = 1 | 2

export const reasons: Record<ReturnKind, readonly string[]> = {
  1: ['不想要了', '买错了', '其他原因'],
  2: ['商品损坏/包装脏污', '少/错商品', '发错货', '其他', '价格变化', '买多/买错/不满意', '质量问题'],
}

/** What the two generations differ in. */
interface RequestForm {
  load(id: string | undefined, options: RequestOptions): Promise<Reply<RefundForm>>
  /** Freight is told of returns, too, and how many pieces of each line. */
  tellsAll?: true
  /** The person is reminded of something first. */
  reminds?: true
  /** A refusal is to be read: for so many ms nothing can be sent. */
  pause?: number
  /** After so many ms the page is left; otherwise it tells what comes next. */
  leavesAfter?: number
}

export const requestForms: Record<HubName, RequestForm> = {
  mall: {
    load: (id, options) => cm(api.centerRefund, { id }, options),
    reminds: true,
    pause: 5000,
  },
  older: {
    load: (id, options) => post(api.centerRefund, { id }, options),
    tellsAll: true,
    leavesAfter: 700,
  },
}
