import { computed, shallowRef, type ShallowRef } from 'vue'
import { unlockChapters, type CourseChapter, type UnlockOptions } from '@/areas/courses'
import { failed } from '@/request'
import { latest } from '@/utils/latest'
import type { HomeCourse } from './types'

export interface CourseTab extends HomeCourse {
  chapters: ShallowRef<readonly CourseChapter[]>
  hasFailed: ShallowRef<boolean>
  load: typeof unlockChapters
}

const nothingOffered: UnlockOptions = {
  buy_unlock: 0,
  code_unlock: 0,
  evaluate_unlock: 0,
  activity_unlock: 0,
  vip_id: '',
}

/** The course tabs of the home tab. Each keeps its own chapters, so a late reply lands where it was asked for. */
export function useCourseTabs() {
  const tabs = shallowRef<readonly CourseTab[]>([])
  const index = shallowRef(0)
  const current = computed(() => tabs.value[index.value])
  const unlock = shallowRef(nothingOffered)

  function show(courses: readonly HomeCourse[]): void {
    tabs.value = courses.map(course => ({
      ...course,
      chapters: shallowRef([]),
      hasFailed: shallowRef(false),
      load: latest(unlockChapters),
    }))
    void select(0)
  }

  /** Opens a tab and loads its chapters, also when it is open already. */
  async function select(at: number): Promise<void> {
    index.value = at
    unlock.value = nothingOffered
    const tab = current.value
    if (!tab) return
    const reply = await tab.load(tab.course_id)
    tab.hasFailed.value = failed(reply)
    if (failed(reply)) return
    tab.chapters.value = reply.lists
    if (tab === current.value) unlock.value = reply.unlock
  }

  return { tabs, index, current, unlock, show, select, reload: () => select(index.value) }
}
