import { ref, shallowRef } from 'vue'
import { bookLive, isBooked, recommendedLive, useLiveEntry, type LiveItem } from '@/areas/live'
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

  /** Enters a class that is on air. Of several, and of one to come, a list tells: the person's own, if it is there. */
  function open(): void {
    const { live_status, more, buy_status } = live.value!
    const isOnAir = live_status === 1
    if (isOnAir && more !== 1) return room.open(live.value!)
    const isOwn = isBooked(live.value!) || (isOnAir && buy_status === 1)
    const list = isOwn ? { current: 1, boxIndex: isOnAir ? 0 : 2 } : { current: 0 }
    navigateTo('pages2/liveList/liveList', list)
  }

  const book = () => void bookLive(live.value!)

  return { live, cardOpen, room, recommend, open, book }
}
