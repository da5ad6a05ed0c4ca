import { storedRecord } from '@/phone/storage'
import { session, type LoginUser } from '@/store/session'
import { idOf, renewIds } from '@/utils/idOf'

/** The place where a film was left. */
interface ResumePoint {
  /** In seconds. */
  seek: number
  /** When the service confirmed the place, in ms. Until then only the phone knows it. */
  told?: number
  /** The film was watched to its end, which the service hasn't confirmed yet. */
  ended?: boolean
}

interface LocalProgressEntry extends ResumePoint {
  /** The lesson's id, or a name for films that belong to no lesson. */
  chapter_id: number | string
  /** Missing in entries of older versions of the app, which count for every user. */
  user?: LoginUser['id']
}

/** One entry for each film, the newest first. */
const points = storedRecord<LocalProgressEntry[]>('localVideoProgress', () => [], {
  renew: all => all.forEach(point => renewIds(point, 'chapter_id', 'user')),
})
const most = 100

const isOf = (id: number | string, user: LoginUser['id'] | undefined) => (point: LocalProgressEntry) =>
  point.chapter_id === idOf(id) && (point.user === undefined || point.user === user)

/** Keeps the place where a film was left. Without `told` in `more`, it counts as not confirmed by the service. */
export function localVideoProgress(
  chapter_id: number | string,
  seek: number,
  more: Partial<ResumePoint> = {},
  user = session.user?.id,
): void {
  points.change(list => {
    const known = list.find(isOf(chapter_id, user))
    const point = { seek, user, told: undefined, ...more }
    if (known) Object.assign(known, point)
    else list.splice(0, list.length, { chapter_id: idOf(chapter_id), ...point }, ...list.slice(0, most - 1))
  })
}

/** Where a film was left, or false for one that was never begun. */
export function getLocalVideoProgress(
  chapter_id: number | string,
  user = session.user?.id,
): Readonly<ResumePoint> | false {
  const known = points.value.find(isOf(chapter_id, user))
  return known ? { seek: known.seek, told: known.told, ended: known.ended } : false
}
