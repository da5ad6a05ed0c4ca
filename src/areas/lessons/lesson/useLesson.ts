import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { pickQuality, qualityName, type Film } from '@/areas/video'
import { modal, toast } from '@/phone/overlays'
import { goBack, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { failed } from '@/request'
import { onChanged } from '@/store/changes'
import { leftAt } from '@/store/resumePoints'
import { session } from '@/store/session'
import { useLoaded } from '@/ui/useLoaded'
import { latest } from '@/utils/latest'
import { once } from '@/utils/once'
import { lastStudied } from '../lastStudied'
import * as requests from '../requests'
import type { ChapterReply, LessonItem, LessonVideo } from '../types'
import { filmOf, startOf, type Played } from './film'
import { findFilm, isEncrypted, sourceWith } from './findFilm'
import { firstLesson } from './firstLesson'
import { followLesson, type FollowedLesson } from './progress'
import { offerOf } from './useOffers'
import { useReopen } from './useReopen'
import type { Way } from './ways'

interface Playing extends Played, FollowedLesson {
  /** When the credential ends, in ms. */
  expires: number
}

/** Nothing of it can be seen without buying it. */
const isClosed = ({ lock_status, try_num }: LessonItem) => lock_status === 0 && !try_num

interface Screen {
  /** Offers to buy the lesson that was chosen. */
  offer: () => void
  pause: () => void
}

/** The lessons of a chapter, and the one that is played. */
export function useLesson(way: Way, { offer, pause }: Screen) {
  const page = usePage()
  const { course_id = '', chapter_id = '', curid } = page.query
  const { reopen, isReopening } = useReopen(way.route)

  const chapter = useLoaded(() => way.asks.lessons(course_id, chapter_id), { leaveAfter: 2000 })
  const info = computed(() => chapter.data.value?.info)
  const lessons = shallowRef<readonly LessonItem[]>([])
  /** The lesson that was chosen, and the one whose film is there: the same, once the film has come. */
  const current = shallowRef<LessonItem>()
  const isLocked = computed(() => current.value?.lock_status === 0)
  const played = shallowRef<Playing>()
  const film = shallowRef<Film>()
  /** The film goes on by itself. */
  const goesOn = ref(false)
  /** The person had stopped at the lesson that the chapter opened with. */
  const wasLeft = ref(false)
  const isPlaying = ref(false)
  /** The film is being asked for. */
  const isComing = ref(false)
  /** Another lesson was chosen, or a tab: nothing else may be for the moment. */
  let busy = false

  const isFromChannel = computed(() => session.user?.plat_form === 'tiktok' && !info.value?.buy_status)
  const trial = computed(() => (isFromChannel.value ? way.channelTrial : undefined))
  const single = computed(() => (trial.value ? undefined : chapter.data.value && offerOf(chapter.data.value)))

  watch(chapter.data, reply => reply && begin(reply))
  void chapter.load()
  /** What was bought elsewhere is open, and a quiz that was handed in counts. */
  onChanged(['courses', 'chapters'], () => isReopening() || void chapter.load())

  function begin({ lists }: ChapterReply): void {
    const known = lessons.value
    const rowOf = ({ id }: LessonItem) => known.find(row => row.id === id) ?? reactive({} as LessonItem)
    lessons.value = lists.map(lesson => Object.assign(rowOf(lesson), lesson))
    const last = lastStudied.within(course_id, chapter_id)?.id
    const first = firstLesson(lessons.value, current.value?.id ?? curid, last)
    if (!first) return void leaveEmpty()
    if (trial.value) lessons.value[0]!.try_num = first.lesson.try_num = trial.value
    if (current.value !== first.lesson) {
      wasLeft.value = first.wasLeft
      current.value = first.lesson
    }
    if (!showsEnough()) void leave().then(open)
  }

  /** The film that is there goes on when the chapter comes anew, unless more of it may be seen by now. */
  function showsEnough(): boolean {
    if (!film.value || played.value?.lesson !== current.value) return false
    const { trial, locked } = filmOf(played.value!, info.value!, 0)
    return film.value.trial === trial && film.value.locked === locked
  }

  async function leaveEmpty(): Promise<void> {
    await modal({ title: '温馨提示', content: '视频正在更新，请稍后', showCancel: false })
    if (page.onTop) goBack()
  }

  /** The first film decides what the page's player can show. */
  let playsEncrypted: boolean | undefined
  function needsNewPlayer(video: LessonVideo): boolean {
    playsEncrypted ??= isEncrypted(video)
    return Boolean(way.reloadsForEncrypted) && !playsEncrypted && isEncrypted(video)
  }

  /** The film before is quiet while the one of the new lesson comes. */
  function known(): void {
    busy = false
    pause()
  }
  const find = latest((lesson: LessonItem) => findFilm(lesson.id, way, known))

  async function open(): Promise<void> {
    const lesson = current.value!
    isComing.value = true
    const found = await find(lesson)
    if (found && needsNewPlayer(found.video) && !isClosed(lesson)) {
      busy = true // until the page is another one
      return reopen(600, lesson.id)
    }
    busy = isComing.value = false
    if (!found) {
      // The film before is still there.
      current.value = lessons.value.find(({ id }) => id === played.value?.lesson.id) ?? lesson
      return
    }
    if (trial.value) lesson.try_num = trial.value
    const left = { ...found.video, view_rate: lesson.view_rate, mark: leftAt(lesson.id) }
    const start = startOf(left, way.resumesByMark)
    if (found.isKept !== Boolean(played.value?.isKept))
      toast(found.isKept ? '正在播放本地视频' : '已切换至在线播放', 2000)
    const followed = followLesson(lesson, found.video, start, way.counts)
    played.value = { ...found, ...followed, lesson }
    goesOn.value = isPlaying.value = false
    film.value = filmOf(played.value, info.value!, start)
    page.staysOffline = true
  }

  /** Turns to another lesson. Answers whether it did. */
  function choose(lesson: LessonItem): boolean {
    if (trial.value && !lesson.try_num) {
      void modal({ title: '未购买', content: '请购买后再观看' })
      return false
    }
    if (busy) return false
    busy = true
    void leave()
    wasLeft.value = false
    current.value = lesson
    lastStudied.keepWithin(course_id, chapter_id, lesson)
    void open()
    page.later(500, () => isClosed(lesson) && current.value === lesson && offer())
    return true
  }

  /** Turns to the lesson after this one. Answers whether it did. */
  function next(): boolean {
    const following = lessons.value[lessons.value.indexOf(current.value!) + 1]
    if (following) return choose(following)
    void modal({ title: '播放失败', content: '已经是最后一节课了', showCancel: false })
    return false
  }

  /** With a new credential a film goes on where it is. Until one comes it is asked for without a word. */
  const renew = once(async (position: number) => {
    const renewed = played.value!
    const reply = await requests.credential(renewed.video.video_id)
    if (failed(reply) || played.value !== renewed) return
    const { address, expires } = sourceWith(reply)
    renewed.expires = expires
    if (address === renewed.address) return
    renewed.address = address
    goesOn.value = true
    film.value = filmOf(renewed, info.value!, position)
  })

  const kept = (quality: string) => (way.keepsQuality.byName ? qualityName(quality) : quality)

  const leave = async () => played.value?.leave()
  page.onHide(() => void leave())
  page.onUnload(() => void leave())

  return {
    chapter,
    info,
    single,
    lessons,
    current,
    isLocked,
    played,
    film,
    goesOn,
    wasLeft,
    isPlaying,
    isComing,
    isFromChannel,
    open,
    choose,
    next,

    /** Answers whether a tab has to wait for what is under way. One that opens keeps other lessons away for a moment. */
    refusesTab(): boolean {
      if (way.tabsWait && busy) return true
      busy = true
      page.later(250, () => (busy = false))
      return false
    },

    keepQuality: (quality: string) => storage.set('localQuality', kept(quality)),

    pickQuality(picked: string): void {
      const quality = kept(picked)
      if (way.keepsQuality.atOnce) storage.set('localQuality', quality)
      void pickQuality(played.value!.video, quality)
    },

    reopen,
    at(position: number): void {
      played.value!.at(position)
      // A web page goes on with the credential that it began with.
      if (!way.isWebPage && played.value!.expires < Date.now()) void renew(position)
    },
  }
}

export type Lesson = ReturnType<typeof useLesson>
