import { storedRecord } from '@/phone/storage'

interface LocalProgressEntry {
  chapter_id: number | string
  /** In seconds. */
  seek: number
}

/** Where lessons were left, the lesson that was begun last first. */
const points = storedRecord<LocalProgressEntry[]>('localVideoProgress', () => [])
const most = 100

const pointOf = (list: readonly LocalProgressEntry[], id: number | string) =>
  list.find(({ chapter_id }) => String(chapter_id) === String(id))

/** Keeps where a lesson was left. */
export function localVideoProgress(chapter_id: number | string, seek: number): void {
  points.change(list => {
    const known = pointOf(list, chapter_id)
    if (known) known.seek = seek
    else list.splice(0, list.length, { chapter_id, seek }, ...list.slice(0, most - 1))
  })
}

/** Where a lesson was left, or false for one that was never begun. */
export function getLocalVideoProgress(chapter_id: number | string): { seek: number } | false {
  const known = pointOf(points.value, chapter_id)
  return known ? { seek: known.seek } : false
}

/** The same in seconds, also 0; nothing for one that was never begun. */
export function leftAt(chapter_id: number | string): number | undefined {
  const point = getLocalVideoProgress(chapter_id)
  return point ? point.seek : undefined
}
