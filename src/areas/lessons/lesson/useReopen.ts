import { redirectTo, usePage, type Route } from '@/phone/pages'

/** Replaces the page by a new one, which opens with the lesson `curid`. */
export function useReopen(route: Route) {
  const page = usePage()
  const { course_id, chapter_id, studyTime, total_length, node_num } = page.query
  const query = { course_id, chapter_id, studyTime, total_length, node_num }
  let isUnderWay = false

  return {
    /** Whether the new page is on its way: this one loads nothing any more. */
    isReopening: () => isUnderWay,

    reopen(waitMs: number, curid: number): void {
      isUnderWay = true
      void page.untilSeen(waitMs).then(() => redirectTo(route, { ...query, curid }))
    },
  }
}
