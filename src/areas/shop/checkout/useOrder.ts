import { computed, ref, shallowRef } from 'vue'
import { modal } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { advertTag } from '@/ui/adverts'
import { useDelivery } from '../address/useDelivery'
import type { Coupon } from '../coupons/types'
import { usePrice } from '../purchase/usePrice'
import * as requests from '../requests'
import type { CheckoutLine, CheckoutReply } from '../types'
import { afterCoupon, afterPoints } from './amounts'
import type { Checkout, Field, OrderFields } from './checkouts'

/** What is ordered at a checkout, what the person has chosen for it, and what it comes to. */
export function useOrder(row: Checkout) {
  const page = usePage()
  const { id, purchase_ids = '', spec_id, sce = '' } = page.query
  const isPosted = row.sells === 'product'

  const delivery = row.delivery && useDelivery(row.delivery.opensWith)
  const price = usePrice(ask, { show: take })
  const info = computed(() => price.data.value?.info)
  /** Each as the service has offered it last. */
  const coupons = shallowRef<readonly Coupon[]>([])
  const coupon = shallowRef<Coupon>()
  const offersPoints = computed(() => Boolean(row.takesPoints && Number(info.value?.deduction_price) >= 1))
  const wantsPoints = ref(true)
  const usesPoints = computed(() => offersPoints.value && wantsPoints.value)
  const remark = ref('')

  /** The address book's reply. The price waits for it: the page opens with both. */
  let settled: Promise<Reply<unknown>> | undefined

  async function ask(): Promise<Reply<CheckoutReply>> {
    await settled
    const reply = await requests.checkout(row.price, told(row.asks), { showToast: !row.refusal })
    if (failed(reply) && reply?.msg && row.refusal) void refuse(reply.msg, row.refusal)
    return reply
  }

  async function refuse(content: string, { title, leave }: NonNullable<Checkout['refusal']>): Promise<void> {
    // Whose session has ended is at the login page by now.
    if (page.onTop) await modal({ title, content, showCancel: false })
    if (leave && page.onTop) leave()
    else page.leaveLater(0)
  }

  function take(reply: CheckoutReply): void {
    const offered = offeredIn(reply)
    if (offered.length) coupons.value = offered
    // What comes while the person picks another one is out of date.
    if (row.delivery?.comesWithPrice && reply.address && page.onTop) delivery!.address.value = reply.address
  }

  /** What the service is told, by the names of the fields. */
  function told(names: readonly Field[], payment?: number): Partial<OrderFields> {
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

  /** Whoever comes back may have another address, and what is posted another price there. */
  async function renew(): Promise<Reply<unknown>> {
    settled = delivery?.settle()
    if (isPosted) void price.load()
    return settled
  }
  void renew()
  if (!isPosted) void price.load()

  /**
   * The service has said no: the address may be gone by now, or the coupon used, on another phone. The order is shown as
   * it stands.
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
    told,
    renew,
    refused: () => void refused(),
  }
}

export type Order = ReturnType<typeof useOrder>

const offeredIn = ({ coupons, info }: CheckoutReply): readonly Coupon[] => coupons ?? info.coupons ?? []

/** A class is a line of its own. */
function linesOf({ sells, coupons }: Checkout, { info, lists }: CheckoutReply): CheckoutLine[] {
  if (sells !== 'class') return lists
  const { id, title, cover_img, total_price, final_price } = info
  const price = coupons === 'taken' ? total_price : final_price
  return [{ id, title, cover_img, spec_name: '', price, num: 1 }]
}
