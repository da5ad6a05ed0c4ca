import { ref } from 'vue'
import { failed } from '@/request'
import { latest } from '@/utils/latest'
import type { RecordBook } from './recordBooks'
import type { CourseRow } from '@/ui/recordTree'
import { coursesOf } from './requests'

/** The courses that one of the person's books has questions of. */
export function useRecords() {
  const courses = ref<CourseRow[]>([])
  const total = ref(0)
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  const newest = latest(coursesOf)

  async function load(book: RecordBook, year?: number): Promise<void> {
    // What was loaded stays until the new reply is there, also when it was nothing.
    if (state.value === 'failed') state.value = 'loading'
    const reply = await newest(book, year)
    state.value = failed(reply) ? 'failed' : 'loaded'
    if (failed(reply)) return
    courses.value = reply.list
    total.value = reply.info.total_num
  }

  return {
    courses,
    total,
    state,
    load,
    /** Begins with another book. Nothing of the one before stays, so that nothing can be done to it by mistake. */
    change(book: RecordBook, year?: number): void {
      courses.value = []
      total.value = 0
      state.value = 'loading'
      void load(book, year)
    },
  }
}

export type Records = ReturnType<typeof useRecords>
