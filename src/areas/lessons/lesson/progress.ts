import { chosenQuality, filmPlace, type PlaceService } from '@/areas/video'
import { failed } from '@/request'
import { changed } from '@/store/changes'
import * as requests from '../requests'
import type { LessonItem, LessonVideo } from '../types'

/** Where the person is in a lesson, in whole seconds. Without a `service`, only the phone keeps it. */
export function lessonPlace(lesson: number, service?: PlaceService) {
  const place = filmPlace(lesson, service)
  return {
    ...place,
    at: (seconds: number) => place.at(Math.floor(seconds)),
    jumped: (seconds: number) => place.jumped(Math.floor(seconds)),
  }
}

export type LessonPlace = ReturnType<typeof lessonPlace>

const definitionOf = ({ encrypt }: LessonVideo) => (encrypt === 'HLSEncryption' ? chosenQuality() : '')

/** The same for a lesson that the service counts: its row shows how far it was studied. */
export function studiedPlace(lesson: LessonItem, video: LessonVideo): LessonPlace {
  const progress = () => ({ id: lesson.id, definition: definitionOf(video) })

  function studied(view_rate: number | string, seconds: number): boolean {
    Object.assign(lesson, { view_rate, view_max: Math.max(lesson.view_max ?? 0, seconds) })
    changed('lessons')
    return true
  }

  return lessonPlace(lesson.id, {
    async left(seconds) {
      const reply = await requests.reportStudy({ ...progress(), seconds })
      return !failed(reply) && studied(reply?.rate ?? lesson.view_rate, seconds)
    },
    async ended() {
      const reply = await requests.reportEnd(progress())
      return !failed(reply) && studied(100, lesson.video_length)
    },
  })
}
