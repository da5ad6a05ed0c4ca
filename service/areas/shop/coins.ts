import { get, perWorld, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'

/** What is paid with coins on iPhones. */
get('index', 'index/apple_pay_status', () => ({ chapter_ios_pay: 'on' }))

/** How many coins somebody has left of those that everybody begins with. */
const wallets = perWorld(() => new Map<number, number>())
const coinsOf = (call: Call) => wallets(call.world).get(userOf(call).id) ?? 128

get('index', 'recharge/get_data', call => ({ balance: coinsOf(call).toFixed(2), list: [] }))

export function payWithCoins(call: Call, price: number): void {
  const left = coinsOf(call) - price
  if (left < 0) throw new Refuse('医学币余额不足')
  wallets(call.world).set(userOf(call).id, left)
}
