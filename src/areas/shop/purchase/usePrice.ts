import { ref, watch, type Ref } from 'vue'
import { overlays, toast } from '@/phone/overlays'
import { today } from '@/phone/today'
import { failed, type Reply } from '@/request'
import { showWork } from '@/ui/atWork'
import { useLoaded, type Loaded } from '@/ui/useLoaded'
import { isAmount, type Amount } from '@/utils/money'
import { noReply } from '@/utils/texts'

export interface Price<Answer = unknown> extends Loaded<Answer> {
  /** The shown price is up to date. False while a newer one is loading, or after that has failed. */
  isSure: Readonly<Ref<boolean>>
  /** Loads the price again when a tap on the button needs it. */
  askAgain(): void
}

interface Options<Answer> extends NonNullable<Parameters<typeof useLoaded<Answer>>[1]> {
  /** What there is to pay. A reply that doesn't tell it counts as none: it isn't free. */
  amount?: (answer: Answer) => Amount
}

/**
 * `useLoaded` for the price of a checkout. After a change of the address or coupon, nothing can be paid until the new
 * price is there. Offers end with their day, so a page that stays open over night asks anew.
 */
export function usePrice<Answer>(
  ask: () => Promise<Reply<Answer>>,
  { amount, ...options }: Options<Answer> = {},
): Price<Answer> {
  const loaded = useLoaded(async () => {
    const reply = await ask()
    return failed(reply) || !amount || isAmount(amount(reply)) ? reply : undefined
  }, options)
  const isSure = ref(false)

  async function settle(loading: Promise<boolean>): Promise<boolean> {
    isSure.value = false
    return (isSure.value = await loading)
  }
  const load = () => settle(loaded.load())
  watch(today, () => void (loaded.data.value && load()))

  return {
    ...loaded,
    isSure,
    load,
    restart: () => settle(loaded.restart()),
    async askAgain() {
      if (loaded.isLoading.value || (await showWork(load()))) return
      if (!overlays.toast) toast(noReply) // a refusal has said why
    },
  }
}
