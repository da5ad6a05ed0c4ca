import { storage } from '@/phone/storage'
import type { LoginUser } from '@/store/session'
import { renewIds } from '@/utils/idOf'

/** The chapter of a course that a question card was last opened from. */
export interface ContinueMarker {
  /** The course. */
  id1: number
  /** The chapter, or the one above the sub-chapter. */
  id2: number
  /** The sub-chapter, if it was one. */
  id3: number | ''
}

type UserId = LoginUser['id'] | undefined

const keyOf = (userId: UserId) => `continueIconCache${userId ?? ''}`
function markersOf(userId: UserId): ContinueMarker[] {
  const markers = (storage.get(keyOf(userId)) ?? []) as ContinueMarker[]
  for (const marker of markers) renewIds(marker, 'id1', 'id2', 'id3')
  return markers
}

/** Where the user left off in a course. */
export function continueMarker(userId: UserId, courseId: number): ContinueMarker | undefined {
  return markersOf(userId).find(({ id1 }) => id1 === courseId)
}

/** Remembers one place for each course. */
export function setContinueMarker(userId: UserId, marker: ContinueMarker): void {
  const markers = markersOf(userId)
  const at = markers.findIndex(({ id1 }) => id1 === marker.id1)
  markers[at < 0 ? markers.length : at] = marker
  storage.set(keyOf(userId), markers)
}
