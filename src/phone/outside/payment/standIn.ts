import { parsed } from '@/utils/parsed'
import { settings } from '@/utils/settings'
import { send } from '../../network'
import { actionSheet } from '../../overlays'
import type { Payment, PaymentRequest } from './client'

const channels: Record<PaymentRequest['provider'], string> = { wxpay: '微信支付', alipay: '支付宝' }
/** An order as the channel knows it. */
interface ChannelOrder {
  title: string
  price: string
  isPaid: boolean
}
const outcomes = ['paid', 'failed'] as const

/** `undefined` if there is no reply. */
async function ask<T>(operation: string, fields: object): Promise<T | undefined> {
  const text = await send({
    method: 'POST',
    url: `${settings.apiOrigin}/payment/${operation}`,
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(fields),
  }).then(
    reply => reply.text(),
    () => '',
  )
  const reply = parsed<{ code: number; msg: string; data: T }>(text)
  if (reply && reply.code !== 1) throw new Error(reply.msg)
  return reply?.data
}

/**
 * No money moves: the person says how the payment ends, and the sample service hears it as it would from the channel.
 * What it has not heard is not paid.
 */
export const paymentStandIn: Payment = {
  async pay({ provider, orderInfo }) {
    const order = await ask<ChannelOrder>('order', { orderInfo })
    if (!order || order.isPaid) return order?.isPaid
    const question = `${channels[provider]}（模拟）：${order.title} ￥${order.price}`
    const outcome = outcomes[await actionSheet(['支付成功', '支付失败'], question)] ?? 'cancelled'
    const isHeard = (await ask('outcome', { orderInfo, outcome })) !== undefined
    return isHeard ? outcome === 'paid' : undefined
  },
}
