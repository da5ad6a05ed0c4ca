import { computed } from 'vue'
import { openOutside } from '@/phone/outside/links'
import { modal, toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { isDone } from '@/request'
import type { Look } from '@/store/sendOnce'
import { showWork } from '@/ui/atWork'
import { webAddress } from '@/ui/openTarget'
import { once } from '@/utils/once'
import { usePaysWithCoins } from '../purchase/coinSwitch'
import { usePurchase, type Way } from '../purchase/usePurchase'
import * as requests from '../requests'
import type { Checkout, OrderFields } from './checkouts'
import type { Order } from './useOrder'
import { usePayMethods } from './usePayMethods'
import { ways } from './ways'

/** What is sold as the list of the ways to pay numbers it. */
const kinds = { course: 1, class: 2, product: 3 }

interface CoinsDue {
  price: string
  pay(): Promise<boolean | undefined>
}

/** What the button of a checkout does. `showCoins` has the person confirm that coins are paid. */
export function usePaying(row: Checkout, order: Order, showCoins: (due: CoinsDue) => void) {
  const { sells, isOlder, prepare } = row
  const page = usePage()
  const { id, payType, isOpenIosPay } = page.query

  const methods = isOlder ? undefined : usePayMethods(id, kinds[sells], sells !== 'product')
  // Lessons have a switch of their own, but not where a class is sold.
  const coinKind = sells === 'class' && payType === '12' ? '11' : payType
  const paysWithCoins = usePaysWithCoins(isOlder && sells !== 'product' ? coinKind : undefined, isOpenIosPay)
  const method = computed(() => {
    if (methods) return methods.method.value?.type
    return paysWithCoins.value ? 3 : 1
  })

  const purchase = usePurchase<Partial<OrderFields>>({
    price: order.price,
    order: (_, fields) => requests.placeOrder(row.order, fields),
    prepare:
      prepare &&
      (order_id => requests.placeOrder(prepare, { order_id, pay_type: methods?.method.value?.type })),
    isDue: isOlder ? undefined : ({ type }) => order.amounts.value.due > 0 || Number(type) === 1,
    keepsOrder: row.keepsOrder,
    refused: order.refused,
    proof: () => proofs[sells](id, order.lines.value[0]?.title),
  })

  // Who comes back from paying has ordered already, and may have taken the last one.
  page.onReturn(() => {
    if (!purchase.isBusy.value && purchase.outcome.value !== 'paid') void order.renew()
  })

  /** Whether it can be sent. If not, the person is told why. */
  async function canBeSent(way?: Way): Promise<boolean> {
    const { address } = order
    if (!address) return true
    if (order.info.value?.delivery_status === 0) {
      toast('该地区暂不支持配送')
      return false
    }
    // The address book may be on its way still, or lost.
    if (address.value) return true
    if (!isDone(await showWork(order.renew())) || !page.onTop) return false
    if (address.value) return false // they see it now, and tap again
    if (!isOlder) toast('请添加地址', 2000)
    else {
      const whose = way === 'coins' ? '老师' : ''
      const content = `为方便${whose}邮寄相关书籍，请完善收获地址！`
      void modal({ title: '温馨提示', content, showCancel: false })
    }
    return false
  }

  async function payBy(way?: Way): Promise<boolean | undefined> {
    if (!(await canBeSent(way))) return undefined
    if (!way) return void methods?.ask()
    const says = (way === 'coins' && row.saysWithCoins) || row.says
    // What stands on the page now is what is ordered, whatever comes from the service meanwhile.
    return purchase.pay(way, order.told(says, isOlder ? Number(way === 'coins') : method.value))
  }

  function visitOtherShop(): void {
    const address = webAddress(order.info.value?.taobao_url)
    if (address) openOutside(address.href)
    else toast('暂时无法打开商城')
  }

  const pay = once(async () => {
    const way = method.value && ways[method.value].way
    if (method.value && !way) return visitOtherShop()
    if (way !== 'coins' || row.hurriesCoins) return void (await payBy(way))
    if (!isOlder || (await canBeSent()))
      showCoins({ price: order.info.value!.total_price, pay: () => payBy('coins') })
  })

  return {
    methods,
    purchase,
    pay,
    /** False until it is known how this is paid, and what it costs. */
    isReady: computed(() => purchase.isReady.value && paysWithCoins.value !== undefined),
  }
}

/** Whether it has been bought after all. */
const proofs: Record<Checkout['sells'], (id?: string, title?: string) => [string, Look]> = {
  course: id => [`course ${id}`, requests.ownsCourse(id)],
  class: id => [`class ${id}`, requests.ownsClass(id)],
  product: (_, title = '') => [`goods ${title}`, requests.hasOrdered(title)],
}
