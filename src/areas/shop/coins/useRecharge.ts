import { readonly, ref } from 'vue'
import { applePurchases, type IapTransaction } from '@/phone/outside/applePurchases'
import { modal, toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storedRecord } from '@/phone/storage'
import { failed, isDone, type Reply } from '@/request'
import { session, whoIsHere, type LoginUser } from '@/store/session'
import { showWork } from '@/ui/atWork'
import { idOf } from '@/utils/idOf'
import { creditPurchase, recoverPurchase } from '../requests'
import type { CoinPack } from './types'

const noUser = {
  title: '购买失败',
  content: '您还没有账户，购买的医学币会自动绑定在账户中，可以在任何登录该账户的ios设备中使用。',
  showCancel: false,
}

/**
 * The buyers of what the App Store still keeps, by the purchase's name. What a guest has bought is not in here: it goes to
 * whoever signs in after them.
 */
const buyers = storedRecord<Record<string, LoginUser['id']>>('coinBuyers', () => ({}))
const isOwn = ({ payment }: IapTransaction) =>
  [undefined, session.user?.id].includes(idOf(buyers.value[payment.username]))

/** Since when the service refuses to credit a purchase, by the number that the App Store has given it. */
const refusals = storedRecord<Record<string, number>>('coinRefusals', () => ({}))
const dayMs = 86_400_000

/** Whether this phone can buy in the App Store. Undefined after an error, which is shown. */
async function isOffered(): Promise<boolean | undefined> {
  try {
    return await applePurchases.isOffered()
  } catch (error) {
    const content = `获取iap支付通道失败：${(error as Error).message}`
    return void modal({ title: '支付错误', content, showCancel: false })
  }
}

/**
 * Buys coins from the App Store, which keeps a purchase until the app finishes it. That must not happen before the service
 * has credited the coins: otherwise the person could have paid for nothing. `credited` is called after each credit.
 */
export function useRecharge(credited: () => void) {
  const page = usePage()

  async function credit(purchase: IapTransaction, send: typeof creditPurchase): Promise<Reply<unknown>> {
    const reply = await send(purchase)
    if (failed(reply)) return reply
    credited()
    buyers.change(all => delete all[purchase.payment.username])
    refusals.change(all => delete all[purchase.transactionIdentifier])
    await finish(purchase)
    return reply
  }
  const finish = (purchase: IapTransaction) => applePurchases.finish(purchase).catch(() => {})

  /**
   * A busy service may refuse, too. What it still refuses a day later it has credited before, and the reply was lost. That
   * has to be finished, or the App Store would never sell the same pack again.
   */
  async function recover(purchase: IapTransaction): Promise<Reply<unknown>> {
    const reply = await credit(purchase, recoverPurchase)
    if (!failed(reply) || reply?.code !== 0) return reply
    const { transactionIdentifier: id } = purchase
    const since = refusals.value[id] ?? Date.now()
    if (Date.now() - since > dayMs) await finish(purchase)
    else refusals.change(all => (all[id] = since))
    return reply
  }

  /** Credits purchases that are paid but not finished. Returns the service's replies. */
  async function creditWaiting(): Promise<Reply<unknown>[]> {
    const told = (await applePurchases.unfinished().catch(() => [])).filter(isOwn)
    // The App Store may tell of one several times.
    const waiting = [...new Map(told.map(one => [one.transactionIdentifier, one])).values()]
    const isPaid = ({ transactionState }: IapTransaction) => String(transactionState) === '1'
    for (const purchase of waiting) if (!isPaid(purchase)) void finish(purchase)
    return Promise.all(waiting.filter(isPaid).map(recover))
  }

  let crediting: ReturnType<typeof creditWaiting> | undefined
  /** A tap may come while the visit still credits them: it hears the same replies, and nothing is sent twice. */
  const creditOnce = () => (crediting ??= creditWaiting().finally(() => (crediting = undefined)))

  /** The pack's product id in the App Store, if it can be bought now. */
  async function prepare({ pack_id }: CoinPack): Promise<string | undefined> {
    const isSoldHere = await isOffered()
    if (isSoldHere === false) toast('支付环境异常，请稍后再试！')
    if (!isSoldHere) return undefined
    // This tap may repeat a purchase whose reply was lost: credit that one, so that nobody pays twice.
    const replies = await creditOnce()
    if (replies.some(reply => !failed(reply))) return void toast('上次购买的医学币已到账')
    if (replies.includes(undefined)) return void isDone(undefined)
    const [product] = await applePurchases.products([pack_id]).catch(() => [])
    if (!product) toast('获取订单信息失败', 1500, { icon: 'error' })
    return product?.productid
  }

  async function sell(pack?: CoinPack): Promise<void> {
    if (!session.user) return void modal(noUser)
    if (!pack) return toast('请选择您要购买的商品')
    const { id, tourist } = session.user
    const isStillHere = whoIsHere()
    const productid = await showWork(prepare(pack), '正在支付...')
    // Nobody is asked to pay on another page, or for somebody else.
    if (!productid || !page.onTop || !isStillHere()) return
    const name = `ORDERID${Date.now()}`
    if (tourist !== 1) buyers.change(all => (all[name] = id))
    const purchase = await applePurchases.purchase(productid, name).catch(() => undefined)
    if (!purchase || !isStillHere()) return
    // In place of selling a pack again, the App Store may bring the last one, which somebody else has paid for.
    if (!isOwn(purchase)) return toast('这是其他账号购买的医学币，请登录该账号领取', 3000)
    isDone(await showWork(credit(purchase, creditPurchase), '正在支付...'))
  }
  const isBuying = ref(false)

  return {
    /** From the tap until the App Store has answered and the coins are credited. */
    isBuying: readonly(isBuying),

    /** Credits unfinished purchases of an earlier visit. */
    async restore(): Promise<void> {
      if (session.user && (await isOffered())) await creditOnce()
    },

    async buy(pack?: CoinPack): Promise<void> {
      if (isBuying.value) return
      isBuying.value = true
      await sell(pack).finally(() => (isBuying.value = false))
    },
  }
}
