import { computed, reactive } from 'vue'
import { failed } from '@/request'
import { useLoaded } from '@/ui/useLoaded'
import type { OwnBook } from '../books'
import { coursesOf } from './requests'

/** The courses that one of the person's books has questions of. */
export function useRecords(book: () => OwnBook, year?: () => number) {
  const loaded = useLoaded(async () => {
    const reply = await coursesOf(book(), year?.())
    // Its rows keep what is open and ticked.
    return failed(reply) ? reply : { ...reply, list: reactive(reply.list ?? []) }
  })
  return {
    ...loaded,
    courses: computed(() => loaded.data.value?.list ?? []),
    total: computed(() => loaded.data.value?.info.total_num ?? '--'),
  }
}

export type Records = ReturnType<typeof useRecords>
