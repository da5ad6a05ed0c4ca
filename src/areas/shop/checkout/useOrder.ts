import { computed, shallowRef } from 'vue'
import { modal } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { advertTag } from '@/ui/adverts'
import { once } from '@/utils/once'
import { useDelivery } from '../address/useDelivery'
import type { Coupon } from '../coupons/types'
import { usePrice } from '../purchase/usePrice'
import * as requests from '../requests'
import type { CheckoutLine, CheckoutReply } from '../types'
import { afterCoupon, afterPoints } from './amounts'
import type { Checkout, Field, OrderFields } from './checkouts'

/** The order of a checkout: its lines, address, coupon, points and price. */
export function useOrder(row: Checkout) {
  const page = usePage()
  const { id, purchase_ids = '', spec_id, sce = '' } = page.query
  const isPosted = row.sells === 'product'

  const delivery = row.delivery && useDelivery(row.delivery.opensWith)
  const price = usePrice(ask, {
    amount: ({ info }) => info[row.coupons === 'taken' ? 'final_price' : 'total_price'],
    show: take,
  })
  const info = computed(() => price.data.value?.info)
  /** The coupons from the last reply that had any. */
  const coupons = shallowRef<readonly Coupon[]>([])
  const couponId = page.choice('coupon')
  const chosenCoupon = shallowRef<Coupon>()
  const coupon = computed({
    // Whoever had to sign in on the way to paying has chosen it before.
    get: () => chosenCoupon.value ?? coupons.value.find(({ id }) => String(id) === couponId.value),
    set(chosen) {
      chosenCoupon.value = chosen
      couponId.value = String(chosen?.id ?? '')
    },
  })
  const offersPoints = computed(() => Boolean(row.takesPoints && Number(info.value?.deduction_price) >= 1))
  const wantsPoints = page.switchedOn('points', true)
  const usesPoints = computed(() => offersPoints.value && wantsPoints.value)
  const remark = page.choice('remark')

  /** The check of the address. The price of posted goods is asked for after it, as it depends on the address. */
  let settled: Promise<Reply<unknown>> | undefined

  async function ask(): Promise<Reply<CheckoutReply>> {
    if (isPosted) await settled
    const wanted = { ...fieldsOf(row.priceFields), id }
    const reply = await requests.checkout(row.price, wanted, { showToast: !row.refusal })
    if (failed(reply) && reply?.msg && row.refusal) void refuse(reply.msg, row.refusal)
    return reply
  }

  const refuse = once(async (content: string, { title, leave }: NonNullable<Checkout['refusal']>) => {
    await page.untilSeen()
    await modal({ title, content, showCancel: false })
    if (leave && page.onTop) leave()
    else page.leaveLater(0)
  })

  function take(reply: CheckoutReply): void {
    const offered = offeredIn(reply)
    if (offered.length) coupons.value = offered
    // Not while the person is in the address book to pick another one.
    if (isPosted && row.delivery?.comesWithPrice && reply.address?.id && page.onTop)
      delivery!.address.value = reply.address
  }

  /** The values of the named fields, as they are sent to the service. */
  function fieldsOf(names: readonly Field[], payment?: number): Partial<OrderFields> {
    const fields: OrderFields = {
      id: (isPosted ? undefined : info.value?.id) ?? id,
      purchase_ids,
      spec_id: spec_id || 0,
      address_id: delivery?.address.value?.id ?? row.delivery?.none,
      sce,
      from: advertTag(page.query),
      remark: remark.value,
      type: usesPoints.value ? 1 : 0,
      mc_ids: info.value?.mc_ids,
      mc_id: coupon.value?.id ?? '',
      payment,
    }
    return Object.fromEntries(['id' as const, ...names].map(name => [name, fields[name]]))
  }

  /**
   * After a return the address may be another, and an offer may have ended: coins are taken without anybody else telling
   * the price.
   */
  async function renew(): Promise<Reply<unknown>> {
    settled = delivery?.settle()
    void price.load()
    return settled
  }
  void renew()

  /**
   * Loads everything anew after the service has refused the order: the address may have been deleted, or the coupon used,
   * on another phone.
   */
  async function refused(): Promise<void> {
    settled = delivery?.settle()
    if (!(await price.load())) return
    coupons.value = offeredIn(price.data.value!)
    if (!coupons.value.some(({ id }) => id === coupon.value?.id)) coupon.value = undefined
  }

  return {
    price,
    info,
    lines: computed(() => (price.data.value ? linesOf(row, price.data.value) : [])),
    amounts: computed(() =>
      row.coupons === 'taken'
        ? afterPoints(info.value, usesPoints.value)
        : afterCoupon(info.value, coupon.value),
    ),
    address: delivery?.address,
    coupons,
    coupon,
    offersPoints,
    wantsPoints,
    remark,
    fieldsOf,
    renew,
    refused: () => void refused(),
  }
}

export type Order = ReturnType<typeof useOrder>

const offeredIn = ({ coupons, info }: CheckoutReply): readonly Coupon[] =>
  (coupons?.length ? coupons : info.coupons) ?? []

/** For a class the service sends no lines: the class itself is the only one. */
function linesOf({ sells, coupons }: Checkout, { info, lists = [] }: CheckoutReply): CheckoutLine[] {
  if (sells !== 'class') return lists
  const { id, title, cover_img, total_price, final_price } = info
  const price = coupons === 'taken' ? total_price : final_price
  return [{ id, title, cover_img, spec_name: '', price, num: 1 }]
}
