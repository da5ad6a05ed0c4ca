import { settings } from '@/utils/settings'
import { send } from '../../network'
import { actionSheet } from '../../overlays'
import type { Payment, PaymentRequest } from './client'

const channels: Record<PaymentRequest['provider'], string> = { wxpay: '微信支付', alipay: '支付宝' }
const outcomes = ['paid', 'failed'] as const

async function ask<T>(operation: string, fields: object): Promise<T> {
  const reply = await send({
    method: 'POST',
    url: `${settings.apiOrigin}/payment/${operation}`,
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(fields),
  })
  const { code, msg, data } = JSON.parse(await reply.text()) as { code: number; msg: string; data: T }
  if (code !== 1) throw new Error(msg)
  return data
}

/**
 * No money moves: the person says how the payment ends, and the sample service hears it as it would from the channel.
 * What it has not heard is not paid.
 */
export const paymentStandIn: Payment = {
  async pay({ provider, orderInfo }) {
    try {
      const { title, price } = await ask<{ title: string; price: string }>('order', { orderInfo })
      const question = `${channels[provider]}（模拟）：${title} ￥${price}`
      const outcome = outcomes[await actionSheet(['支付成功', '支付失败'], question)] ?? 'cancelled'
      await ask('outcome', { orderInfo, outcome })
      return outcome === 'paid'
    } catch {
      return false
    }
  },
}
