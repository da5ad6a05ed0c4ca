import { computed, ref, shallowRef } from 'vue'
import type { HeldClassRow, HeldCourseRow } from '@/areas/courses'
import { toast } from '@/phone/overlays'
import { failed, type Refusal } from '@/request'
import { usePagedList, type PagedList, type ReadPage } from '@/ui/usePagedList'
import { latest } from '@/utils/latest'
import { memberClasses, studyCourses } from './requests'
import type { StudyCoursePage } from './types'

const read: ReadPage<StudyCoursePage, HeldCourseRow> = ({ list, more }) => ({ rows: list, more })

/** The user's courses in three lists, and their classes. Without an exam subject `askForSubject` is called. */
export function useStudyLists(askForSubject: () => void) {
  let hasSubject = true
  const videos: PagedList<HeldCourseRow> = usePagedList<StudyCoursePage, HeldCourseRow>(async page => {
    const reply = await studyCourses('videos', page)
    hasSubject = !failed(reply) || reply?.code !== 301
    if (hasSubject) return reply
    toast((reply as Refusal).msg, 2000)
    // A failure would offer to try again, so the rows that are there count as the answer.
    return { list: [...videos.rows.value], more: 0 }
  }, read)
  const banks = usePagedList(page => studyCourses('banks', page), read)
  const lessons = usePagedList(page => studyCourses('lessons', page), read)
  const classes = shallowRef<HeldClassRow[]>([])
  /** The number of the chosen tab. */
  const chosen = ref<number>()

  const newestClasses = latest(memberClasses)
  async function loadClasses(): Promise<void> {
    const reply = await newestClasses()
    if (!failed(reply)) classes.value = reply?.list ?? []
  }

  /** The first list tells whether a subject is missing; the others follow it. */
  async function reload(): Promise<void> {
    // The classes stand above the lists. If they came later, they would push a course from under the finger.
    void loadClasses()
    await videos.refresh()
    if (!hasSubject) return askForSubject()
    void banks.refresh()
    void lessons.refresh()
  }

  /** What was studied meanwhile shows on the cards, and nobody loses their place. */
  function renew(): void {
    for (const { list } of tabs.value) void list.renew()
  }

  function clear(): void {
    for (const { rows } of [videos, banks, lessons]) rows.value = []
    classes.value = []
    chosen.value = undefined
  }

  /** Single lessons have a tab only while there are any. */
  const tabs = computed(() => [
    { name: '我的课程', list: videos },
    { name: '我的题库', list: banks },
    ...(lessons.rows.value.length ? [{ name: '单节课程', list: lessons }] : []),
  ])
  const firstFilled = computed(() => tabs.value.findIndex(({ list }) => list.rows.value.length))
  const current = computed({
    get: () => (tabs.value[chosen.value ?? -1] ? chosen.value! : Math.max(0, firstFilled.value)),
    set: index => (chosen.value = index),
  })
  /** Whoever has looked into an empty tab finds what they have bought since, also in another one. */
  function leaveEmpty(): void {
    if (!tabs.value[current.value]!.list.rows.value.length) chosen.value = undefined
  }
  return { tabs, current, classes, reload, renew, clear, leaveEmpty }
}
