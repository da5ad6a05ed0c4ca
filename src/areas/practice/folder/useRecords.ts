import { computed, reactive } from 'vue'
import { failed, isEmptyRecord } from '@/request'
import { catchUp } from '@/store/changes'
import type { CourseRow } from '@/ui/recordTree'
import { useLoaded } from '@/ui/useLoaded'
import type { OwnBook } from '../books'
import { chaptersOf, coursesOf } from './requests'

interface Options {
  year?: () => number
  /** A new list is unfolded as far as the one before. */
  staysOpen?: boolean
}

/** The courses that one of the person's books has questions of. */
export function useRecords(book: () => OwnBook, { year, staysOpen }: Options = {}) {
  let before: readonly CourseRow[] = []

  async function unfold(course: CourseRow): Promise<void> {
    const known = before.find(({ id, isOpen }) => isOpen && id === course.id)
    const reply = known && (await chaptersOf(book(), course.id, year?.()))
    if (!known || failed(reply) || !reply.list?.length) return
    const isOpen = new Map(known.children?.map(chapter => [chapter.id, chapter.isOpen]))
    const children = reply.list.map(chapter => ({ ...chapter, isOpen: isOpen.get(chapter.id) }))
    Object.assign(course, { children, isOpen: true })
  }

  const loaded = useLoaded(async () => {
    const reply = await coursesOf(book(), year?.())
    if (failed(reply) || isEmptyRecord(reply)) return reply
    const list = reactive(reply.list ?? []) // its rows keep what is open and ticked
    if (staysOpen) await Promise.all(list.map(unfold))
    before = list
    return { ...reply, list }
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
