import { chosenQuality, qualitiesOf, type Definition, type Film, type FilmSource } from '@/areas/video'
import type { LessonItem, LessonVideo } from '../types'
import type { FoundFilm } from './findFilm'

/**
 * Where a lesson goes on, in seconds, by what the service knows. With `restartsSeen` it begins anew once it was seen
 * whole; without it, the first seconds are not worth a jump.
 */
export function startOf(view_length: number, view_rate: number | string, restartsSeen = false): number {
  if (restartsSeen) return Number(view_rate) > 98 ? 0 : view_length
  return view_length > 6 ? view_length : 0
}

/** A film in pieces has an address for each quality. */
export function sourceOf(
  { encrypt, video_url }: LessonVideo,
  definitions: readonly Definition[],
  source: FilmSource = video_url,
): Film['source'] {
  const qualities = encrypt === 'HLSEncryption' ? qualitiesOf(definitions) : []
  return qualities.length ? qualities : source
}

/** Nothing of it can be seen without buying it. */
export const isClosed = ({ lock_status, try_num }: LessonItem) => lock_status === 0 && !try_num

/** The film of a lesson, as much of it as the person may see. */
export function filmOf(lesson: LessonItem, { video, definitions, source }: FoundFilm): Film {
  return {
    source: sourceOf(video, definitions, source),
    quality: chosenQuality(),
    cover: video.cover_img,
    trial: lesson.try_num,
    locked: isClosed(lesson),
    lesson: lesson.id,
    upright: video.screen_status === 1,
  }
}
