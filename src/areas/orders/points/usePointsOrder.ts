import { computed, ref, watch } from 'vue'
import { exits, hasOrdered, orderPostedGoods, useDelivery, usePrice, usePurchase } from '@/areas/shop'
import { toast } from '@/phone/overlays'
import { reLaunch, usePage } from '@/phone/pages'
import { recordIn } from '@/request'
import { advertTag } from '@/ui/adverts'
import { payOrder } from '../requests'
import { pointsAmounts } from './price'
import { orderForPoints, pointsCheckout } from './requests'

/** An order for points: what it comes to, and what pays it. */
export function usePointsOrder() {
  const page = usePage()
  const { id, spec_id = '', num: asked, pid = '' } = page.query
  const num = asked || '1'

  const { address, addressId } = useDelivery('picked')
  const price = usePrice(
    () => pointsCheckout({ id, num, spec_id: spec_id || undefined, address_id: addressId() }),
    {
      // What costs points may cost no money besides.
      amount: ({ info }) => info.final_score || info.final_price,
      show(reply) {
        // What comes while the person picks another one is out of date.
        if (page.onTop) address.value = recordIn(reply.address)
      },
    },
  )
  const info = computed(() => price.data.value?.info)
  const offersPoints = computed(() => Number(info.value?.deduction_price) > 0 && info.value!.integral > 0)
  /** It stays as it is while the price is loaded anew: another try after a failed payment costs the same. */
  const wantsPoints = page.switchedOn('points')
  const usesPoints = computed(() => offersPoints.value && wantsPoints.value)
  const amounts = computed(() => info.value && pointsAmounts(info.value, usesPoints.value))
  const remark = page.choice('remark')

  /** Whoever comes back may have picked another address, and have other points. */
  const renew = () => void price.load()
  renew()

  /** Where it goes on when there was no money to pay. */
  let next: (() => unknown) | undefined

  const wanted = () => ({
    ...{ id, spec_id, num, remark: remark.value },
    /** "0": points cover all of the money. */
    coin_num: usesPoints.value && amounts.value?.due === 0 ? '0' : '',
    address_id: address.value?.id,
    type: usesPoints.value ? 1 : 0,
    mc_ids: info.value?.mc_ids,
    same_id: 0,
    mid: pid,
    from: advertTag(page.query),
  })
  const purchase = usePurchase<object>({
    price,
    due: () => amounts.value!.due,
    order(_, fields) {
      next = exits.postedOrders.go
      return orderPostedGoods(info.value!.title, () => orderForPoints(fields))
    },
    shows: () => [address.value, amounts.value],
    prepare(order_id) {
      next = () => reLaunch('pages1/index/goodsDetail/paySucess', { order_id })
      return payOrder({ id: order_id!, type: 3 })
    },
    proof: () => [`goods ${info.value!.title}`, hasOrdered(info.value!.title)],
    refused: renew,
    paid: () => void (page.onTop && amounts.value!.due === 0 && next?.()),
  })

  // Also after a visit to the payment channel, once it is known how that ended.
  const isBack = ref(false)
  page.onReturn(() => (isBack.value = true))
  watch(
    () => isBack.value && !purchase.isBusy.value,
    isFree => {
      if (!isFree) return
      isBack.value = false
      if (purchase.outcome.value !== 'paid') renew()
    },
  )

  return {
    price,
    info,
    coupons: computed(() => price.data.value?.coupons ?? []),
    address,
    offersPoints,
    wantsPoints,
    amounts,
    remark,
    purchase,
    pay: () => (address.value ? purchase.pay('wxpay', wanted()) : toast('请先选择地址再试！')),
  }
}
