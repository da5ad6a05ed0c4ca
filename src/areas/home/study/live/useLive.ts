import { ref, shallowRef } from 'vue'
import type { LiveItem } from '@/areas/live'
import { navigateTo, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { failed } from '@/request'
import { changed } from '@/store/changes'
import { openOnTap } from '@/ui/openOnTap'
import { latest } from '@/utils/latest'
import { once } from '@/utils/once'
import { bookLive, playData, recommendedLive } from './requests'

/** The live class that the service recommends, and the way into its room. */
export function useLive({ sendsShowNum = false } = {}) {
  const page = usePage()
  const live = shallowRef<LiveItem & { more?: number }>()
  /** The floating card was not closed. */
  const cardOpen = ref(false)
  const passwordAsked = ref(false)

  const newest = latest(recommendedLive)
  async function recommend(): Promise<void> {
    const reply = await newest()
    if (failed(reply)) return
    live.value = reply?.info?.id ? ({ ...reply.info, more: reply.more } as LiveItem) : undefined
    cardOpen.value = live.value !== undefined
  }

  /** The class being opened; another one may be recommended while its password is typed. */
  let chosen: LiveItem

  /** Tells whether the service let the user in. */
  async function enter(pwd?: string): Promise<boolean> {
    const reply = await playData(chosen.id, pwd)
    if (failed(reply) || !reply) return false
    if (!page.onTop) return true
    storage.set('live_play_data', { ...reply, cover: chosen.cover_img })
    return navigateTo('pages2/liveDetail/liveDetail', {
      live_status: reply.live_status,
      liveData: JSON.stringify(chosen),
      show_num: sendsShowNum && pwd === undefined ? reply.show_num : undefined,
    })
  }
  const enterOnce = once(enter)

  function open(): void {
    const { live_status, more, type, buy_status } = live.value!
    chosen = live.value!
    if (live_status !== 1) void openOnTap('pages2/liveList/liveList', { current: 1, boxIndex: 2 })
    else if (more === 1) void openOnTap('pages2/liveList/liveList', { current: 1, boxIndex: 0 })
    else if (type === 1 && buy_status === 0) passwordAsked.value = true
    else void enterOnce()
  }

  const book = once(async () => {
    const { id } = live.value!
    if (failed(await bookLive(id))) return
    if (live.value?.id === id) live.value = { ...live.value, appointment: live.value.appointment ? 0 : 1 }
    changed('lives')
  })

  return { live, cardOpen, passwordAsked, recommend, open, enter, book }
}
