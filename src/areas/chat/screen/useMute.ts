import { computed, ref, watch } from 'vue'
import type { ImGroupProfile } from '@/phone/outside/messaging'
import { usePage } from '@/phone/pages'
import type { Self } from '../chatKinds'

const seconds = () => Date.now() / 1000

/** Why the user may not write in a group now; undefined if they may. */
export function useMute(group: () => ImGroupProfile | undefined, self: () => Self | undefined) {
  const page = usePage()
  const now = ref(seconds())
  watch(
    () => self()?.muteUntil ?? 0,
    (until, _, onCleanup) => {
      now.value = seconds()
      if (until <= now.value) return
      const stop = page.every(1000, () => {
        now.value = seconds()
        if (until <= now.value) stop()
      })
      onCleanup(stop)
    },
    { immediate: true },
  )
  return computed(() => {
    const { role = 'Member', muteUntil = 0 } = self() ?? {}
    if (group()?.muteAllMembers && role === 'Member') return '全体禁言中'
    return muteUntil > now.value ? '禁言中' : undefined
  })
}
