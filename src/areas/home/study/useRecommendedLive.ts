import { ref, shallowRef } from 'vue'
import { bookLive, recommendedLive, useLiveEntry, type LiveItem } from '@/areas/live'
import { navigateTo } from '@/phone/pages'
import { failed } from '@/request'
import { onChanged } from '@/store/changes'
import { latest } from '@/utils/latest'

/** The live class that the service recommends. */
export function useRecommendedLive() {
  const live = shallowRef<LiveItem & { more?: number }>()
  /** The floating card is unfolded. */
  const cardOpen = ref(true)
  const room = useLiveEntry()

  const newest = latest(recommendedLive)
  async function load(): Promise<boolean> {
    const reply = await newest()
    if (failed(reply)) return false
    live.value = reply?.info?.id ? ({ ...reply.info, more: reply.more } as LiveItem) : undefined
    return true
  }

  /** Loads the live class anew, and unfolds its card again. */
  async function recommend(): Promise<void> {
    if (await load()) cardOpen.value = true
  }
  onChanged(['lives'], () => void load())

  function open(): void {
    const { live_status, more } = live.value!
    if (live_status !== 1) navigateTo('pages2/liveList/liveList', { current: 1, boxIndex: 2 })
    else if (more === 1) navigateTo('pages2/liveList/liveList', { current: 1, boxIndex: 0 })
    else room.open(live.value!)
  }

  const book = () => void bookLive(live.value!)

  return { live, cardOpen, room, recommend, open, book }
}
