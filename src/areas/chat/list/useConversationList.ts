import { computed, ref, watch } from 'vue'
import type { ImConversation } from '@/phone/outside/messaging'
import { session } from '@/store/session'
import { isHidden, useConversations } from '../useConversations'
import { useFilter } from './useFilter'

/** The number of rows that are drawn at first, and added each time the end is reached. */
const slice = 20

function isNamed({ type, remark, userProfile, groupProfile }: ImConversation, words: string): boolean {
  const names = type === 'GROUP' ? [groupProfile?.name] : [userProfile?.nick, userProfile?.userID, remark]
  return names.some(name => name?.includes(words))
}

/** The user's conversations with a filter and a search. */
export function useConversationList() {
  const { conversations, loaded } = useConversations()
  /** The list is loaded, or the user has no messaging account and so no list. */
  const isKnown = computed(() => Boolean(loaded.data.value) || !session.user?.im_account)
  const all = computed(() => conversations.value.filter(one => one.type !== '@TIM#SYSTEM' && !isHidden(one)))

  const filter = useFilter()
  const rows = computed(() => all.value.filter(filter.active.value.keeps))
  const slices = computed(() => Math.ceil(rows.value.length / slice))
  const slicesAdded = ref(0)
  watch(filter.active, () => (slicesAdded.value = 0))

  const typed = ref('')
  const searched = ref('')
  watch(typed, words => words || (searched.value = ''))
  const found = computed(() => (searched.value ? all.value.filter(one => isNamed(one, searched.value)) : []))

  return {
    /** For `LoadState`. */
    loaded,
    isKnown,
    filter,
    count: computed(() => (isKnown.value ? rows.value.length : undefined)),
    typed,
    searched,
    search: () => (searched.value = typed.value),
    /** The whole list is shown: there was no search, or it has found nothing. */
    isWhole: computed(() => !found.value.length),
    shown: computed(() =>
      found.value.length ? found.value : rows.value.slice(0, (slicesAdded.value + 1) * slice),
    ),
    hasMore: computed(() => slicesAdded.value < slices.value),
    more: () => slicesAdded.value < slices.value && slicesAdded.value++,
  }
}
