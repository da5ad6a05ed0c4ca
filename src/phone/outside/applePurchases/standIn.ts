import { device } from '../../device'
import { actionSheet } from '../../overlays'
import { storedRecord } from '../../storage'
import type { ApplePurchases, IapTransaction } from './client'

/** The App Store's queue, which outlives the app. */
const queue = storedRecord<IapTransaction[]>('appStoreQueue', () => [])

/** No money moves: the person says how the purchase ends. */
export const purchasesStandIn: ApplePurchases = {
  isOffered: async () => device.platform === 'ios',
  products: async ids => ids.filter(Boolean).map(productid => ({ productid })),

  async purchase(productid, username) {
    const choice = await actionSheet(['支付成功', '支付失败'], `App Store（模拟）：${productid}`)
    if (choice !== 0) throw new Error('支付未完成')
    const transactionIdentifier = crypto.getRandomValues(new Uint32Array(2)).join('')
    const transaction: IapTransaction = {
      payment: { productid, username, quantity: 1 },
      transactionReceipt: btoa(JSON.stringify({ productid, transactionIdentifier })),
      transactionState: '1',
      transactionIdentifier,
      transactionDate: new Date().toISOString(),
    }
    queue.change(list => list.push(transaction))
    return transaction
  },

  unfinished: async () => [...queue.value],

  async finish({ transactionIdentifier: id }) {
    queue.change(list => {
      const place = list.findIndex(({ transactionIdentifier }) => transactionIdentifier === id)
      if (place >= 0) list.splice(place, 1)
    })
  },
}
