import { ref, shallowRef } from 'vue'
import { pickQuality, qualityName, type Film } from '@/areas/video'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { failed, quietly } from '@/request'
import { once } from '@/utils/once'
import * as requests from '../requests'
import type { LessonItem } from '../types'
import { filmOf, startOf } from './film'
import { sourceWith, type FoundFilm } from './findFilm'
import { lessonPlace, studiedPlace, type LessonPlace } from './progress'
import type { PlayMode } from './playModes'

const retryAfterMs = 5000

/** A lesson with its film, and where the person is in it. */
export interface Played extends FoundFilm {
  lesson: LessonItem
  place: LessonPlace
}

/** The film on the page. It starts where the person had stopped, and gets new credentials as long as they watch. */
export function useLessonFilm(mode: PlayMode) {
  const page = usePage()
  const played = shallowRef<Played>()
  const film = shallowRef<Film>()
  const isPlaying = ref(false)

  /** `goesOn`: it is the film that is there already, from a new source. */
  function show(lesson: LessonItem, found: FoundFilm, goesOn: boolean): void {
    void played.value?.place.tell() // it may have played on until now
    if (page.seen && found.isKept !== Boolean(played.value?.isKept))
      toast(found.isKept ? '正在播放本地视频' : '已切换至在线播放', 2000)
    const place = mode.counts ? studiedPlace(lesson, found.video) : lessonPlace(lesson.id)
    const left = startOf(found.video.view_length, lesson.view_rate, mode.restartsSeen)
    const start = place.start(left, found.asked)
    played.value = { ...found, lesson, place }
    isPlaying.value &&= goesOn
    film.value = { ...filmOf(lesson, found), start, goesOn }
  }

  /** Fetches a new credential while the film plays on. If it doesn't come, it is asked for again some seconds later. */
  const renew = once(async () => {
    const renewed = played.value!
    const reply = await requests.credential(renewed.video.video_id, quietly)
    if (failed(reply)) return void (await new Promise<void>(done => page.later(retryAfterMs, done)))
    if (played.value !== renewed) return
    Object.assign(renewed, sourceWith(renewed.video, reply))
    const next = filmOf(renewed.lesson, renewed)
    // Films in pieces have addresses of their own.
    if (!Array.isArray(next.source)) film.value = { ...next, goesOn: true }
  })

  const kept = (quality: string) => (mode.keepsQuality.byName ? qualityName(quality) : quality)

  page.onHide(() => void played.value?.place.tell())

  return {
    played,
    film,
    isPlaying,
    show,

    at(position: number): void {
      const { place, expires } = played.value!
      place.at(position)
      // A web page goes on with the credential that it began with.
      if (!mode.isWebPage && expires < Date.now()) void renew()
    },

    keepQuality: (quality: string) => storage.set('localQuality', kept(quality)),

    pickQuality(picked: string): void {
      const quality = kept(picked)
      if (mode.keepsQuality.atOnce) storage.set('localQuality', quality)
      void pickQuality(played.value!.video, quality)
    },
  }
}
