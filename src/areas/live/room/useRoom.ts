import { watch } from 'vue'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { store } from '@/store'
import { parsed } from '@/utils/parsed'
import { decoded } from '@/utils/url'
import type { LiveItem, LivePlayData } from '../types'
import { useLiveComments } from '../group/useLiveComments'

/** A live class that somebody has come into, and the people who talk there. */
export function useRoom(silenced: string) {
  const page = usePage()
  const { live_status, liveData = '' } = page.query
  // A link brings it encoded.
  const live: Partial<LiveItem> = parsed<LiveItem>(liveData) ?? parsed<LiveItem>(decoded(liveData)) ?? {}
  const play: Partial<LivePlayData> = storage.get('live_play_data') ?? {}
  const comments = useLiveComments(silenced)

  const join = () => {
    if (play.chat_id) void comments.join(play.chat_id)
  }
  // Whoever is signed in to the messaging only now can join only now.
  watch(
    () => store.imSdkReady,
    isReady => isReady && join(),
  )
  page.onUnload(() => {
    storage.remove('live_play_data')
    comments.quit()
  })

  return { live, play, status: Number(live_status), comments, join }
}
