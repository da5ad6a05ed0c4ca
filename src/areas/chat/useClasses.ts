import { computed, ref, watch } from 'vue'
import { usePagedList } from '@/ui/usePagedList'
import { classGroups } from './requests'

/** The groups of the user's classes, with a search by name. */
export function useClasses() {
  const typed = ref('')
  let searched = ''
  const counted = ref<number>()
  const list = usePagedList(
    page => classGroups(page, searched),
    ({ lists, total: all, total_page }, page) => {
      counted.value = all
      return { rows: lists, more: total_page > page }
    },
  )
  /** Searches anew. The old rows stay until the new ones are loaded. */
  async function reload(): Promise<void> {
    searched = typed.value.trim()
    await list.refresh()
  }
  // However the field was emptied, the whole list belongs below it.
  watch(typed, words => !words && searched && void reload())
  return {
    /** For `ListEnd`. */
    list,
    /** Unknown until the service has answered. Where it finds nothing, it doesn't count. */
    total: computed(() => {
      const isEmpty = list.state.value === 'ended' && !list.rows.value.length
      return isEmpty ? 0 : counted.value
    }),
    typed,
    async search(): Promise<void> {
      searched = typed.value.trim()
      await list.restart()
    },
    reload,
  }
}
