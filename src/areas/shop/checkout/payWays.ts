import type { Way } from '../purchase/purchaseRow'
import type { PaymentMethod } from '../types'

/** The ways to pay, by the numbers that the service has for them. */
export const payWays: Record<PaymentMethod['type'], { way: Way | 'otherShop'; picture: string }> = {
  1: { way: 'wxpay', picture: 'pay1' },
  2: { way: 'alipay', picture: 'pay2' },
  3: { way: 'coins', picture: 'pay4' },
  4: { way: 'otherShop', picture: 'pay3' },
}
