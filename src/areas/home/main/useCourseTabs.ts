import { computed, shallowRef } from 'vue'
import { unlockChapters, type ChapterReply, type UnlockOptions } from '@/areas/courses'
import { useLoaded, type Loaded } from '@/ui/useLoaded'
import type { HomeCourse } from './types'

interface CourseTab extends HomeCourse {
  chapters: Loaded<ChapterReply>
}

/** The course tabs of the home tab. Each keeps its own chapters, so a late reply lands where it was asked for. */
export function useCourseTabs() {
  const tabs = shallowRef<readonly CourseTab[]>([])
  const index = shallowRef(0)
  const current = computed(() => tabs.value[index.value])
  const unlock = computed((): UnlockOptions => {
    const { data, isLoading } = current.value?.chapters ?? {}
    return (!isLoading?.value && data?.value?.unlock) || {}
  })

  function show(courses: readonly HomeCourse[]): void {
    tabs.value = courses.map(course => ({
      ...course,
      chapters: useLoaded(() => unlockChapters(course.course_id)),
    }))
    void select(0)
  }

  /** Opens a tab and loads its chapters, also when it is open already. */
  async function select(at: number): Promise<void> {
    index.value = at
    await current.value?.chapters.load()
  }

  /** Goes back to a tab that was open before. Another subject, chosen meanwhile, may have fewer. */
  function reopen(at: number): void {
    if (tabs.value[at]) index.value = at
  }

  return { tabs, index, current, unlock, show, select, reopen, reload: () => select(index.value) }
}
