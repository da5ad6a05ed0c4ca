import type { VideoChapter, VideoCourse } from '../types'

export const studiedRate = ({ view_rate }: VideoChapter) => (Number(view_rate) || 0).toFixed(2)

/** How many lessons can be tried; 0 for whoever has the chapter already. */
export function trialsOf(chapter: VideoChapter, course: VideoCourse): number {
  const { try_num = 0, lock_status, node_type } = chapter
  if (!try_num || course.buy_status || lock_status !== 0) return 0
  return node_type === 1 ? try_num : 1
}
