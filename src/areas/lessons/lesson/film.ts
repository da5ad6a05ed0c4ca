import { chosenQuality, qualitiesOf, type Definition, type Film } from '@/areas/video'
import type { ChapterInfo, LessonItem, LessonVideo } from '../types'

/** What the phone and the service know of where a lesson was left. */
export interface Left {
  /** The phone's mark, in seconds; one of 0 counts too. */
  mark: number | undefined
  view_length: number
  view_rate: number | string
}

/** Where a lesson goes on, in seconds. A moment at its beginning is not worth jumping to. */
export function startOf({ mark, view_length, view_rate }: Left, byMark = false): number {
  if (!byMark) return view_length > 6 ? view_length : 0
  return mark ?? (Number(view_rate) > 98 ? 0 : view_length)
}

/** What is played in a lesson, and how much of it the person may see. */
export interface Played {
  lesson: LessonItem
  video: LessonVideo
  definitions: readonly Definition[]
  /** From the video service, for films that can't be had without. */
  address?: string
  /** The address is on the phone. */
  isKept?: boolean
}

/** A film in pieces has an address for each quality. */
export const sourceOf = (
  { encrypt, video_url }: LessonVideo,
  definitions: readonly Definition[],
  address = video_url,
): Film['source'] => (encrypt === 'HLSEncryption' && definitions.length ? qualitiesOf(definitions) : address)

export function filmOf(played: Played, { buy_status }: ChapterInfo, start: number): Film {
  const { lesson, video, definitions, address } = played
  const isLocked = lesson.lock_status === 0 && !buy_status
  return {
    source: sourceOf(video, definitions, address),
    quality: chosenQuality(),
    cover: video.cover_img,
    start,
    trial: buy_status ? 0 : lesson.try_num,
    locked: isLocked && !lesson.try_num,
    lesson: lesson.id,
    upright: video.screen_status === 1,
  }
}
