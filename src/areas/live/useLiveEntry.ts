import { ref } from 'vue'
import { navigateTo, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { failed, isDone } from '@/request'
import { atWork } from '@/ui/atWork'
import { playData } from './requests'
import type { LiveItem } from './types'

/** The way into the room of a live class that is on air. */
export function useLiveEntry({ sendsShowNum = false } = {}) {
  const page = usePage()
  const passwordAsked = ref(false)
  /** The service did not take the password. */
  const isRefused = ref(false)
  /** The class being opened; another one may be shown while its password is typed. */
  let chosen: LiveItem

  /** Tells whether the service let the user in. */
  const enter = atWork(async (pwd?: string): Promise<boolean> => {
    const reply = await playData(chosen.id, pwd)
    isRefused.value = failed(reply) && Number(reply?.code) === 0
    if (!isDone(reply) || !reply) return false
    if (!page.onTop) return true
    storage.set('live_play_data', { ...reply, cover: chosen.cover_img })
    return navigateTo('pages2/liveDetail/liveDetail', {
      live_status: reply.live_status,
      liveData: JSON.stringify(chosen),
      show_num: sendsShowNum && pwd === undefined ? reply.show_num : undefined,
    })
  })

  function askPassword(live: LiveItem): void {
    chosen = live
    isRefused.value = false
    passwordAsked.value = true
  }

  /** An exclusive class lets in who has bought it or knows the password. */
  function open(live: LiveItem): void {
    if (live.type === 1 && live.buy_status === 0) return askPassword(live)
    chosen = live
    void enter()
  }

  return { passwordAsked, isRefused, askPassword, open, enter }
}
