import { computed, ref, watch } from 'vue'
import {
  exits,
  hasOrdered,
  orderPostedGoods,
  useDelivery,
  usePrice,
  usePurchase,
  type Prepared,
} from '@/areas/shop'
import { toast } from '@/phone/overlays'
import { reLaunch, usePage } from '@/phone/pages'
import { failed, type Reply } from '@/request'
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
      show(reply) {
        // What comes while the person picks another one is out of date.
        if (page.onTop) address.value = reply.address && 'id' in reply.address ? reply.address : undefined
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
  function prepared(reply: Reply<Prepared>, ifSettled: () => unknown): Reply<Prepared> {
    next = failed(reply) || (reply.type ?? 1) !== 1 ? ifSettled : undefined
    return reply
  }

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
    order: async (_, fields) =>
      prepared(
        await orderPostedGoods(info.value!.title, () => orderForPoints(fields)),
        exits.postedOrders.go,
      ),
    shows: () => [address.value, amounts.value],
    prepare: async order_id =>
      prepared(await payOrder({ id: order_id!, type: 3 }), () =>
        reLaunch('pages1/index/goodsDetail/paySucess', { order_id }),
      ),
    proof: () => [`goods ${info.value!.title}`, hasOrdered(info.value!.title)],
    refused: renew,
    paid: () => void (page.onTop && next?.()),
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
