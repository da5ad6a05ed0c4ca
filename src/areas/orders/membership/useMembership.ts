import { computed, ref, watch } from 'vue'
import { usePrice, usePurchase } from '@/areas/shop'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { today } from '@/phone/today'
import { isDone } from '@/request'
import { changed } from '@/store/changes'
import { noteSeen } from '@/store/doubts'
import { sendOnce } from '@/store/sendOnce'
import { atWork } from '@/ui/atWork'
import * as requests from './requests'
import type { MemberCard, Plan } from './types'

/** The person's membership, the plans for sale, and the chosen one. */
export function useMembership() {
  const page = usePage()
  const { sid } = page.query

  // A reply never makes `isMember` or `hasFirstOffer` false again: after a payment it may still have the old state.
  const isMember = ref(false)
  const hasFirstOffer = ref(false)
  const hasPoints = ref(false)

  const card = usePrice(() => requests.memberCard(sid), { show })
  const info = computed(() => card.data.value?.info)
  const plans = computed(() => card.data.value?.lists ?? [])
  const chosen = page.choice('plan')
  const plan = computed(() => plans.value.find(({ id }) => String(id) === chosen.value) ?? plans.value[0])
  void card.load()
  watch(today, () => (hasFirstOffer.value = false)) // it may have been its last day

  function show({ info }: MemberCard): void {
    // The card that was bought last has arrived, unless the days are a present: the page was opened by a friend's link.
    if (noteSeen('membership', info.day_num) && !sid) toast('上次购买的会员卡已生效')
    if (sid && info.day_num > 0) changed('courses')
    if (info.day_num > 0) isMember.value = true
    if (info.first_status === 1 && plan.value === plans.value[0]) hasFirstOffer.value = true
    hasPoints.value = info.receive_status === 1
  }

  function choose({ id }: Plan): void {
    chosen.value = String(id)
    hasFirstOffer.value = id === plans.value[0]!.id && info.value!.first_status === 1
  }

  /** A plan was paid, but the page still shows the state before. */
  const isBehind = ref(false)

  const purchase = usePurchase<Plan['id'] | undefined>({
    price: card,
    told: 'toast',
    order: (_, id) => requests.orderCard(id),
    shows: () => [plan.value, hasFirstOffer.value],
    proof: () => ['membership', requests.memberDays],
    refused: () => void card.load(),
    paid(id) {
      toast('购买成功')
      isMember.value = isBehind.value = true
      // The first plan is the chosen one again, unless the person has chosen another meanwhile.
      if (chosen.value === String(id)) chosen.value = ''
      const days = info.value!.day_num
      page.later(700, () => void catchUp(days))
    },
  })

  // They may have bought a plan on another phone: this page would sell them the first one again.
  page.onReturn(() => void (purchase.isBusy.value || card.load()))

  /** The service may hear of the payment some seconds later. Until then it offers what was bought once more. */
  async function catchUp(days: number, looks = 5): Promise<void> {
    await card.load()
    if (looks > 1 && info.value!.day_num <= days) page.later(1000, () => void catchUp(days, looks - 1))
    else isBehind.value = false
  }

  const takePoints = atWork(async () => {
    if (!isMember.value) return toast('请先购买会员卡再领取')
    const reply = await sendOnce('points of the membership', requests.hasTakenPoints, requests.takePoints)
    if (!isDone(reply)) return
    hasPoints.value = true
    toast('领取成功')
  })

  return {
    card,
    info,
    plans,
    plan,
    isMember,
    hasFirstOffer,
    hasPoints,
    isPaying: purchase.isBusy,
    isReady: computed(() => purchase.isReady.value && !isBehind.value),
    choose,
    buy: () => purchase.pay('wxpay', plan.value?.id),
    takePoints,
  }
}
