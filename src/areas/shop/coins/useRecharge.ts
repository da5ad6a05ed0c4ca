import { applePurchases, type IapTransaction } from '@/phone/outside/applePurchases'
import { modal, toast } from '@/phone/overlays'
import { failed, isDone, type Reply } from '@/request'
import { session } from '@/store/session'
import { showWork } from '@/ui/atWork'
import { once } from '@/utils/once'
import { creditPurchase, recoverPurchase } from '../requests'
import type { CoinPack } from './types'

const noUser = {
  title: '购买失败',
  content: '您还没有账户，购买的医学币会自动绑定在账户中，可以在任何登录该账户的ios设备中使用。',
  showCancel: false,
}

/** Whether the App Store can be reached from here. When the phone can't say, that is told, and nothing comes back. */
async function isOffered(): Promise<boolean | undefined> {
  try {
    return await applePurchases.isOffered()
  } catch (error) {
    const content = `获取iap支付通道失败：${(error as Error).message}`
    return void modal({ title: '支付错误', content, showCancel: false })
  }
}

/**
 * Buys coins from the App Store, which keeps every purchase until it is finished. That is when the service has credited
 * it, and no sooner: else somebody would have paid for nothing. `credited` is called each time.
 */
export function useRecharge(credited: () => void) {
  async function credit(purchase: IapTransaction, send: typeof creditPurchase): Promise<Reply<unknown>> {
    const reply = await send(purchase)
    if (failed(reply)) return reply
    credited()
    await finish(purchase)
    return reply
  }
  const finish = (purchase: IapTransaction) => applePurchases.finish(purchase).catch(() => {})

  /** Gives back what the service says to each purchase that was paid for and is not finished. */
  async function creditWaiting(): Promise<Reply<unknown>[]> {
    const waiting = await applePurchases.unfinished().catch(() => [])
    const isPaid = ({ transactionState }: IapTransaction) => String(transactionState) === '1'
    for (const purchase of waiting) if (!isPaid(purchase)) void finish(purchase)
    return Promise.all(waiting.filter(isPaid).map(purchase => credit(purchase, recoverPurchase)))
  }

  /** Gives back what the App Store calls the pack, if it can be bought now. */
  async function prepare({ pack_id }: CoinPack): Promise<string | undefined> {
    const isSoldHere = await isOffered()
    if (isSoldHere === false) toast('支付环境异常，请稍后再试！')
    if (!isSoldHere) return undefined
    // The reply to the last purchase may be lost, and this tap another try: nobody is to pay twice.
    const replies = await creditWaiting()
    if (replies.some(reply => !failed(reply))) return void toast('上次购买的医学币已到账')
    if (replies.includes(undefined)) return void isDone(undefined)
    const [product] = await applePurchases.products([pack_id]).catch(() => [])
    if (!product) toast('获取订单信息失败', 1500, { icon: 'error' })
    return product?.productid
  }

  return {
    /** Credits what an earlier visit has left. */
    async restore(): Promise<void> {
      if (session.user && (await isOffered())) await creditWaiting()
    },

    buy: once(async (pack?: CoinPack) => {
      if (!session.user) return void modal(noUser)
      if (!pack) return toast('请选择您要购买的商品')
      const productid = await showWork(prepare(pack), '正在支付...')
      if (!productid) return
      const purchase = await applePurchases.purchase(productid, `ORDERID${Date.now()}`).catch(() => undefined)
      if (purchase) isDone(await showWork(credit(purchase, creditPurchase), '正在支付...'))
    }),
  }
}
