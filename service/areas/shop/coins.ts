import type { CoinPack, CoinWallet, Recharge } from '@/areas/shop/coins/types'
import type { CoinSwitches, PaymentMethod, PaymentMethods } from '@/areas/shop/types'
import { timeFormat } from '@/utils/dates'
import { hundredths, yuan } from '@/utils/money'
import { parsed } from '@/utils/parsed'
import { get, paged, perWorld, post, Refuse, type Call } from '../../core'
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
const fill = (call: Call, coins: number) => wallets(call.world).set(userOf(call).id, coinsOf(call) + coins)
const coinsOf = (call: Call) => wallets(call.world).get(userOf(call).id) ?? hundredths(128)

const packs: CoinPack[] = [6, 30, 128].map(money => ({ pack_id: `coins.${money}`, money }))

get('index', 'recharge/get_data', (call): CoinWallet => ({ balance: yuan(coinsOf(call)), list: packs }))

/** `price` is in hundredths, as everywhere here. */
export function payWithCoins(call: Call, price: number): void {
  if (coinsOf(call) < price) throw new Refuse('医学币余额不足')
  fill(call, -price)
}

const rechargeOf = (number: number, time: number, amount: number): Recharge => ({
  order_no: `R${timeFormat(time / 1000, 'yyyyMMdd')}${String(number).padStart(4, '0')}`,
  pay_time: timeFormat(time / 1000, 'yyyy-MM-dd hh:mm'),
  amount,
})

/** What somebody has bought, the newest first. The sample student has done so once a month. */
const recharges = perWorld(() => {
  const month = 30 * 86_400_000
  const sample = Array.from({ length: 11 }, (_, ago) =>
    rechargeOf(11 - ago, Date.now() - (ago + 1) * month, Number(packs[ago % 3]!.money)),
  )
  return new Map([[1001, sample]])
})
const rechargesOf = (call: Call) => recharges(call.world).get(userOf(call).id) ?? []

get('index', 'recharge/get_logs', call => {
  const { rows, more } = paged(call, rechargesOf(call))
  return { list: rows, more }
})

/** Purchases that have been credited, by the number that the App Store has given them. */
const credited = perWorld(() => new Set<string>())

/** A receipt counts once. Brought again it is fine, too: the phone may not have heard that it had arrived. */
function credit(call: Call, { transactionReceipt, transactionState }: Record<string, unknown>): void {
  userOf(call)
  const receipt = parsed<{ productid: string; transactionIdentifier: string }>(
    Buffer.from(String(transactionReceipt), 'base64').toString(),
  )
  const pack = packs.find(({ pack_id }) => pack_id === receipt?.productid)
  if (!receipt || !pack || String(transactionState) !== '1') throw new Refuse('充值凭证无效')
  if (credited(call.world).has(receipt.transactionIdentifier)) return
  credited(call.world).add(receipt.transactionIdentifier)
  fill(call, hundredths(pack.money))
  const before = rechargesOf(call)
  const recharge = rechargeOf(before.length + 1, Date.now(), Number(pack.money))
  recharges(call.world).set(userOf(call).id, [recharge, ...before])
}

post('index', 'recharge/apple_pay_notify', call => credit(call, call.fields))
post('index', 'recharge/recovery_pay', call =>
  call.list<Record<string, unknown>>('trans_data').forEach(transaction => credit(call, transaction)),
)
