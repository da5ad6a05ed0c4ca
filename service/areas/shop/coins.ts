import type { CoinPack, CoinWallet, Recharge } from '@/areas/shop/coins/types'
import type { CoinSwitches, PaymentMethod, PaymentMethods } from '@/areas/shop/types'
import { timeFormat } from '@/utils/dates'
import { hundredths, yuan } from '@/utils/money'
import { parsed } from '@/utils/parsed'
import { get, paged, perWorld, post, Refuse, type Call, type World } from '../../core'
import { userOf, type Account } from '../account/accounts'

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

/** Everybody begins with the same coins. `wallets` has the changes since, by user. All in hundredths. */
const atFirst = hundredths(128)
const wallets = perWorld(() => new Map<number, number>())
const changeOf = (world: World, id: number) => wallets(world).get(id) ?? 0
const coinsOf = (call: Call) => atFirst + changeOf(call.world, userOf(call).id)
export const addCoins = (world: World, id: number, coins: number) =>
  wallets(world).set(id, changeOf(world, id) + coins)

const packs: CoinPack[] = [6, 30, 128].map(money => ({ pack_id: `coins.${money}`, money }))

get('index', 'recharge/get_data', (call): CoinWallet => ({ balance: yuan(coinsOf(call)), list: packs }))

/** `price` is in hundredths, as everywhere here. */
export function payWithCoins(call: Call, price: number): void {
  if (coinsOf(call) < price) throw new Refuse('医学币余额不足')
  addCoins(call.world, userOf(call).id, -price)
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
const rechargesOf = (world: World, id: number) => recharges(world).get(id) ?? []

/** Gives the coins that one account has bought and not spent to another account. */
export function passOnCoins(world: World, from: Account, to: Account): void {
  addCoins(world, to.id, Math.max(0, changeOf(world, from.id)))
  recharges(world).set(to.id, [...rechargesOf(world, from.id), ...rechargesOf(world, to.id)])
  for (const owned of [wallets, recharges]) owned(world).delete(from.id)
}

get('index', 'recharge/get_logs', call => {
  const { rows, more } = paged(call, rechargesOf(call.world, userOf(call).id))
  return { list: rows, more }
})

/** Purchases that have been credited, by the number that the App Store has given them. */
const credited = perWorld(() => new Set<string>())

/** A receipt counts once. Brought again it is fine, too: the phone may not have heard that it had arrived. */
function credit(call: Call, { transactionReceipt, transactionState }: Record<string, unknown>): void {
  const { id } = userOf(call)
  const receipt = parsed<{ productid: string; transactionIdentifier: string }>(
    Buffer.from(String(transactionReceipt), 'base64').toString(),
  )
  const pack = packs.find(({ pack_id }) => pack_id === receipt?.productid)
  if (!receipt || !pack || String(transactionState) !== '1') throw new Refuse('充值凭证无效')
  if (credited(call.world).has(receipt.transactionIdentifier)) return
  const number = credited(call.world).add(receipt.transactionIdentifier).size
  addCoins(call.world, id, hundredths(pack.money))
  const recharge = rechargeOf(number, Date.now(), Number(pack.money))
  recharges(call.world).set(id, [recharge, ...rechargesOf(call.world, id)])
}

post('index', 'recharge/apple_pay_notify', call => credit(call, call.fields))
post('index', 'recharge/recovery_pay', call =>
  call.list<Record<string, unknown>>('trans_data').forEach(transaction => credit(call, transaction)),
)
