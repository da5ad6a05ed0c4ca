import { navigateTo, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { isDone } from '@/request'
import { atWork } from '@/ui/atWork'
import { playData } from '../requests'
import type { LiveItem, ReplayPlayItem } from '../types'

/** Where the page of recordings finds what it is to play. Downloads have a record of their own under the same key. */
const key: string = 'playItemVideo'

export const handedReplay = () => storage.get(key) as ReplayPlayItem | undefined

/** Plays the recording of a class. Whether somebody may see it, the service knows. */
export function useOpenReplay() {
  const page = usePage()
  return atWork(async (live: LiveItem) => {
    const reply = await playData(live.id)
    if (!isDone(reply) || !page.onTop) return
    const { screen_status, play_url } = reply
    storage.set(key, { ...live, screen_status, play_url })
    navigateTo('pages2/liveList/backPlay')
  })
}
