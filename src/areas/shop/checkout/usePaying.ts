import { computed } from 'vue'
import { openOutside } from '@/phone/outside/links'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { isDone } from '@/request'
import { showWork } from '@/ui/atWork'
import { webAddress } from '@/ui/openTarget'
import { idsIn } from '@/utils/idOf'
import { yuan } from '@/utils/money'
import { once } from '@/utils/once'
import { usePaysWithCoins } from '../purchase/coinSwitch'
import type { Way } from '../purchase/purchaseRow'
import { usePurchase } from '../purchase/usePurchase'
import * as requests from '../requests'
import type { Checkout, OrderFields } from './checkouts'
import type { Order } from './useOrder'
import { usePayMethods } from './usePayMethods'
import { payWays } from './payWays'

/** The `type` of `paymentMethods`. */
const kinds = { course: 1, class: 2, product: 3 }

interface CoinsDue {
  price: string
  isOwned(): Promise<boolean>
  pay(): Promise<boolean | undefined>
}

/** Pays the order of a checkout. `showCoins` opens the popup that confirms a payment with coins. */
export function usePaying(row: Checkout, order: Order, showCoins: (due: CoinsDue) => void) {
  const { sells, prepare, delivery } = row
  const page = usePage()
  const { payType, isOpenIosPay } = page.query
  const { id } = idsIn(page.query)
  const isPosted = sells === 'product'

  const methods = row.ways === 'offered' ? usePayMethods(id, kinds[sells], !isPosted) : undefined
  // 12 stands for lessons. A class that is sold from there follows the switch for classes.
  const coinKind = sells === 'class' && payType === '12' ? '11' : payType
  const paysWithCoins = usePaysWithCoins(methods || isPosted ? undefined : coinKind, isOpenIosPay)
  /** Undefined until a way to pay is chosen. */
  const way = computed(() => {
    const method = methods?.method.value
    if (methods) return method && payWays[method.type].way
    return paysWithCoins.value ? 'coins' : 'wxpay'
  })

  const title = () => order.lines.value[0]?.title ?? ''
  const purchase = usePurchase<Partial<OrderFields>>({
    price: order.price,
    order(_, fields) {
      const place = () => requests.placeOrder(row.order, fields)
      return isPosted ? requests.orderPostedGoods(title(), place) : place()
    },
    prepare:
      prepare &&
      (order_id => requests.placeOrder(prepare, { order_id, pay_type: methods?.method.value?.type })),
    shows: () => [order.address?.value, order.amounts.value],
    due: () => order.amounts.value.due,
    refused: order.refused,
    proof: () =>
      row.goods
        ? [`${sells} ${id}`, requests.owns(row.goods, id)]
        : [`goods ${title()}`, requests.hasOrdered(title())],
    // An earlier order with some of the same goods may be in doubt. This one must not be taken for it.
    paid: (_, order_id) => void (order_id && requests.noteSeenOrders([{ id: order_id, status: 1 }])),
  })

  // Not during or after a payment: if that was the last piece, there is no price any more.
  page.onReturn(() => {
    if (!purchase.isBusy.value && purchase.outcome.value !== 'paid') void order.renew()
  })

  /** Whether the order has a delivery address. If not, loads it for the person to check, or tells what is missing. */
  async function canBeSent(by?: Way): Promise<boolean> {
    if (!delivery) return true
    if (order.address!.value) {
      // Only a price that was asked for with the address tells whether that is served: for classes there is none.
      const isServed = !row.priceFields.includes('address_id') || order.info.value?.delivery_status !== 0
      if (!isServed) toast('该地区暂不支持配送')
      return isServed
    }
    // The address book may still be loading, or its reply was lost.
    const hasLooked = isDone(await showWork(order.renew()))
    if (hasLooked && page.onTop && !order.address!.value) delivery.ask(by)
    return false
  }

  async function payBy(by: Way): Promise<boolean | undefined> {
    if (!(await canBeSent(by))) return undefined
    const names = (by === 'coins' && row.coinOrderFields) || row.orderFields
    const payment = methods ? methods.method.value?.type : Number(by === 'coins')
    // The fields are read now: the order is what the page shows, whatever is loaded while it is being paid.
    return purchase.pay(by, order.fieldsOf(names, payment))
  }

  function visitOtherShop(): void {
    const address = webAddress(order.info.value?.taobao_url)
    if (address) openOutside(address.href)
    else toast('暂时无法打开商城')
  }

  const pay = once(async () => {
    if (!way.value) return methods!.ask()
    if (way.value === 'otherShop') return visitOtherShop()
    if (way.value !== 'coins') return void (await payBy(way.value))
    if (delivery?.precedesCoins && !(await canBeSent())) return
    showCoins({
      // It may change with each try.
      get price() {
        return yuan(order.amounts.value.due)
      },
      isOwned: () => purchase.isOwned({}),
      pay: () => payBy('coins'),
    })
  })

  return {
    methods,
    purchase,
    pay,
    /** False until the price and the way to pay are known. */
    isReady: computed(() => purchase.isReady.value && paysWithCoins.value !== undefined),
  }
}
