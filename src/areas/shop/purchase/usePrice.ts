import { ref, type Ref } from 'vue'
import type { Reply } from '@/request'
import { showWork } from '@/ui/atWork'
import { useLoaded, type Loaded } from '@/ui/useLoaded'

export interface Price<Answer = unknown> extends Loaded<Answer> {
  /** What is shown is what is charged: the newest request has brought it. */
  isSure: Readonly<Ref<boolean>>
  /** For a tap that needs it: after a lost reply it is asked for once more. */
  askAgain(): void
}

/**
 * What a checkout would charge, as `useLoaded` loads it. Asked anew for another address or coupon, it counts again only
 * when that has come.
 */
export function usePrice<Answer>(
  ask: () => Promise<Reply<Answer>>,
  options?: Parameters<typeof useLoaded<Answer>>[1],
): Price<Answer> {
  const loaded = useLoaded(ask, options)
  const isSure = ref(false)

  async function settle(loading: Promise<boolean>): Promise<boolean> {
    isSure.value = false
    return (isSure.value = await loading)
  }
  const load = () => settle(loaded.load())

  return {
    ...loaded,
    isSure,
    load,
    restart: () => settle(loaded.restart()),
    askAgain: () => void (loaded.isLoading.value || showWork(load())),
  }
}
