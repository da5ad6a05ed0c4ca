import { computed } from 'vue'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'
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
  const handed: Partial<LivePlayData> = storage.get('live_play_data') ?? {}
  // Messages name their group by a text.
  const play = { ...handed, chat_id: handed.chat_id && String(handed.chat_id) }
  const comments = useLiveComments(play.chat_id, silenced)
  // Whoever has to sign in again comes back to the room.
  page.onUnload(() => session.user && storage.remove('live_play_data'))

  /** The service adds some; without messaging these are all that can be counted. */
  const audience = computed(() => (comments.online.value ?? 0) + (live.admin_participants ?? 0))
  return { live, play, status: Number(live_status), comments, audience }
}
