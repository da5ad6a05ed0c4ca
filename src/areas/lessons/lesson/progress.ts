import { chosenQuality } from '@/areas/video'
import { failed } from '@/request'
import { changed } from '@/store/changes'
import { localVideoProgress } from '@/store/resumePoints'
import * as requests from '../requests'
import type { Id, LessonItem, LessonVideo } from '../types'

/** How many seconds a mark is behind at most. */
const markEvery = 3

const definitionOf = ({ encrypt }: LessonVideo) => (encrypt === 'HLSEncryption' ? chosenQuality() : '')

/** Marks on the phone where a film is, for the next time. Who has seen it to its end begins anew. */
export function markPlace(id: Id, start: number) {
  let mark = start

  function place(seconds: number): void {
    mark = seconds
    localVideoProgress(id, seconds)
  }

  return {
    at(seconds: number): void {
      const position = Math.floor(seconds)
      if (position > mark + markEvery || position < mark) place(position)
    },
    end: () => place(0),
  }
}

/**
 * Follows a lesson while it plays: the phone marks the place all along. The service, if it `counts` the lesson, hears
 * of it when the person leaves, and of its end.
 */
export function followLesson(lesson: LessonItem, video: LessonVideo, start: number, counts = true) {
  const place = markPlace(lesson.id, start)
  let position = 0
  let told = 0

  return {
    at(seconds: number): void {
      position = Math.floor(seconds)
      place.at(seconds)
    },

    async leave(): Promise<void> {
      const seconds = position
      if (!counts || !seconds || seconds === told) return
      const reply = await requests.reportStudy({ id: lesson.id, definition: definitionOf(video), seconds })
      if (failed(reply)) return
      told = seconds
      lesson.view_rate = reply.rate
      lesson.view_max = Math.max(lesson.view_max, seconds)
      changed('lessons')
    },

    async end(): Promise<void> {
      position = 0
      place.end()
      if (!counts) return
      const reply = await requests.reportEnd({ id: lesson.id, definition: definitionOf(video) })
      if (failed(reply)) return
      lesson.view_rate = 100
      lesson.view_max = lesson.video_length
      changed('lessons')
    },
  }
}

export type FollowedLesson = ReturnType<typeof followLesson>
