import { ref, shallowRef } from 'vue'
import { bookLive, recommendedLive, useLiveEntry, type LiveItem } from '@/areas/live'
import { navigateTo } from '@/phone/pages'
import { failed } from '@/request'
import { latest } from '@/utils/latest'

/** The live class that the service recommends. */
export function useRecommendedLive() {
  const live = shallowRef<LiveItem & { more?: number }>()
  /** The floating card was not closed. */
  const cardOpen = ref(false)
  const room = useLiveEntry()

  const newest = latest(recommendedLive)
  async function recommend(): Promise<void> {
    const reply = await newest()
    if (failed(reply)) return
    live.value = reply?.info?.id ? ({ ...reply.info, more: reply.more } as LiveItem) : undefined
    cardOpen.value = live.value !== undefined
  }

  function open(): void {
    const { live_status, more } = live.value!
    if (live_status !== 1) navigateTo('pages2/liveList/liveList', { current: 1, boxIndex: 2 })
    else if (more === 1) navigateTo('pages2/liveList/liveList', { current: 1, boxIndex: 0 })
    else room.open(live.value!)
  }

  const book = () => void bookLive(live.value!)

  return { live, cardOpen, room, recommend, open, book }
}
