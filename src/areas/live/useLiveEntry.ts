import { ref, shallowRef, watch } from 'vue'
import { navigateTo, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { failed, isDone } from '@/request'
import { showWork } from '@/ui/atWork'
import { once } from '@/utils/once'
import { playData } from './requests'
import type { LiveItem } from './types'

/** The way into the room of a live class that is on air; `PasswordDialog` belongs to it. */
export function useLiveEntry(entered: () => void = () => {}) {
  const page = usePage()
  /** The class whose password is asked for. */
  const locked = shallowRef<LiveItem>()
  const passwordAsked = ref(false)
  /** The service did not take the password. */
  const isRefused = ref(false)

  /** A reply counts only if nothing else was chosen since, and the password's dialog was neither opened nor closed. */
  let newest = 0
  watch(passwordAsked, () => newest++, { flush: 'sync' })

  /** Tells whether the service let the user in. */
  async function enter(live: LiveItem, pwd?: string): Promise<boolean> {
    const visit = ++newest
    const reply = await showWork(playData(live.id, pwd))
    if (visit !== newest) return false
    isRefused.value = failed(reply) && reply?.code === 0
    if (!isDone(reply) || !page.onTop) return false
    storage.set('live_play_data', { ...reply, cover: live.cover_img })
    entered()
    return navigateTo('pages2/liveDetail/liveDetail', {
      live_status: reply.live_status,
      liveData: JSON.stringify(live),
    })
  }
  const goIn = once(enter)

  function askPassword(live: LiveItem): void {
    locked.value = live
    isRefused.value = false
    passwordAsked.value = true
  }

  return {
    passwordAsked,
    isRefused,
    locked,
    askPassword,
    /** Something else was chosen: whichever class is on its way doesn't open any more. */
    callOff: () => void newest++,
    tryPassword: (pwd: string) => enter(locked.value!, pwd),

    /** An exclusive class is for people who have bought it or know the password. */
    open(live: LiveItem): void {
      if (live.type === 1 && live.buy_status === 0) askPassword(live)
      else void goIn(live)
    },
  }
}

export type LiveEntry = ReturnType<typeof useLiveEntry>
