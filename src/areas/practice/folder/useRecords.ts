import { computed, reactive } from 'vue'
import { failed, isEmptyRecord } from '@/request'
import { catchUp } from '@/store/changes'
import { useLoaded } from '@/ui/useLoaded'
import type { OwnBook } from '../books'
import { coursesOf } from './requests'

/** The courses that one of the person's books has questions of. */
export function useRecords(book: () => OwnBook, year?: () => number) {
  const loaded = useLoaded(async () => {
    const reply = await coursesOf(book(), year?.())
    // Its rows keep what is open and ticked.
    return failed(reply) || isEmptyRecord(reply) ? reply : { ...reply, list: reactive(reply.list ?? []) }
  })
  const load = () => void loaded.load()
  load()
  // Only when something has changed on a card: a new list is folded, and nothing in it is ticked.
  catchUp(['questions'], load)

  return {
    ...loaded,
    courses: computed(() => loaded.data.value?.list ?? []),
    total: computed(() => {
      const { data, state } = loaded
      return data.value?.info?.total_num ?? (data.value || state.value === 'empty' ? 0 : '--')
    }),
  }
}

export type Records = ReturnType<typeof useRecords>
