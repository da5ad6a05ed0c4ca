import type { CoinSwitches, PaymentMethod, PaymentMethods } from '@/areas/shop/types'
import { hundredths, yuan } from '@/utils/money'
import { get, perWorld, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'

/** What is paid with coins on iPhones. */
get('index', 'index/apple_pay_status', (): CoinSwitches => ({
  exam_course_ios_pay: 'on',
  video_course_ios_pay: 'on',
  material_ios_pay: 'on',
  ios_pay: 'on',
  chapter_ios_pay: 'on',
}))

const methods: PaymentMethod[] = [
  { type: 1, name: '微信支付' },
  { type: 2, name: '支付宝支付' },
  { type: 3, name: '医学币支付' },
  { type: 4, name: '官方商城购买' },
]
get('third', 'index/get_payments', (): PaymentMethods => ({
  android_payment: methods.slice(0, 2),
  ios_payment: methods,
  android_default_payment: 1,
  ios_default_payment: 3,
}))

/** How many coins somebody has left of those that everybody begins with, in hundredths. */
const wallets = perWorld(() => new Map<number, number>())
const coinsOf = (call: Call) => wallets(call.world).get(userOf(call).id) ?? hundredths(128)

get('index', 'recharge/get_data', call => ({ balance: yuan(coinsOf(call)), list: [] }))

/** `price` is in hundredths, as everywhere here. */
export function payWithCoins(call: Call, price: number): void {
  const left = coinsOf(call) - price
  if (left < 0) throw new Refuse('医学币余额不足')
  wallets(call.world).set(userOf(call).id, left)
}
