import { storedRecord } from '@/phone/storage'
import { sameId } from '@/utils/sameId'
import { session, type LoginUser } from './session'

/** Where somebody was in a film. */
interface ResumePoint {
  /** In seconds. */
  seek: number
  /** When the service confirmed it, in ms. Until then nobody but the phone knows. */
  told?: number
  /** The film was seen to its end since, and the service has not confirmed that. */
  ended?: boolean
}

interface LocalProgressEntry extends ResumePoint {
  /** A lesson; films that belong to none have names of their own. */
  chapter_id: number | string
  /** Whose it is. Those of older versions are anybody's. */
  user?: LoginUser['id']
}

/** Where films were left, the one that was begun last first. */
const points = storedRecord<LocalProgressEntry[]>('localVideoProgress', () => [])
const most = 100

const isOf = (id: number | string, user: LoginUser['id'] | undefined) => (point: LocalProgressEntry) =>
  sameId(point.chapter_id, id) && (point.user === undefined || sameId(point.user, user ?? ''))

/** Keeps where a film was left, and what else there is to say of it: by itself, only the phone knows the new place. */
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
    else list.splice(0, list.length, { chapter_id, ...point }, ...list.slice(0, most - 1))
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
