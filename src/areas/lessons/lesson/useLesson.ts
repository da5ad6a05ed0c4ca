import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { qualityName, reportQuality, type Film } from '@/areas/video'
import { modal, toast } from '@/phone/overlays'
import { goBack, redirectTo, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { isDone } from '@/request'
import { onChanged } from '@/store/changes'
import { getLocalVideoProgress } from '@/store/resumePoints'
import { session } from '@/store/session'
import { useLoaded } from '@/ui/useLoaded'
import { latest } from '@/utils/latest'
import { once } from '@/utils/once'
import { lastLesson, rememberLesson } from '../lastStudied'
import type { ChapterReply, Id, LessonItem, LessonVideo, SingleOffer } from '../types'
import { filmOf, startOf, type Played } from './film'
import { credentialFor, findFilm, isEncrypted } from './findFilm'
import { firstLesson } from './firstLesson'
import { followLesson, type FollowedLesson } from './progress'
import type { Way } from './ways'

interface Playing extends Played, FollowedLesson {
  /** When the credential ends, in ms. */
  expires: number
}

/** What is sold of the lessons one by one. */
export const offerOf = ({ single }: ChapterReply): SingleOffer | undefined =>
  single && 'single_price' in single ? single : undefined

/** The lessons of a chapter, and the one that is played. `offer` offers to buy the lesson that was chosen. */
export function useLesson(way: Way, offer: () => void) {
  const page = usePage()
  const { course_id = '', chapter_id = '', curid, studyTime, total_length, node_num } = page.query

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
  const isLeft = ref(false)
  const isPlaying = ref(false)
  const isComing = ref(false)
  /** Another lesson was chosen, or a tab: nothing else may be for the moment. */
  let busy = false

  const isFromChannel = computed(() => session.user?.plat_form === 'tiktok' && !info.value?.buy_status)
  const trial = computed(() => (isFromChannel.value ? way.channelTrial : undefined))
  const single = computed(() => (trial.value ? undefined : chapter.data.value && offerOf(chapter.data.value)))

  watch(chapter.data, reply => reply && begin(reply))
  void chapter.load()
  let isReplaced = false
  /** What was bought elsewhere is open. */
  onChanged(['courses', 'codes'], () => isReplaced || void chapter.load())

  function begin({ lists }: ChapterReply): void {
    lessons.value = lists.map(lesson => reactive(lesson))
    const first = firstLesson(lessons.value, current.value?.id ?? curid, lastLesson(course_id, chapter_id))
    if (!first) return void leaveEmpty()
    if (trial.value) lessons.value[0]!.try_num = trial.value
    isLeft.value = first.isLeft
    current.value = first.lesson
    void open()
  }

  async function leaveEmpty(): Promise<void> {
    await modal({ title: '温馨提示', content: '视频正在更新，请稍后', showCancel: false })
    if (page.onTop) goBack()
  }

  const needsNewPlayer = (video: LessonVideo) =>
    way.reloadsForEncrypted && played.value && !isEncrypted(played.value.video) && isEncrypted(video)

  const find = latest((lesson: LessonItem) => findFilm(lesson.id, way))

  async function open(): Promise<void> {
    const lesson = current.value!
    isComing.value = true
    const found = await find(lesson)
    // Nothing else can be chosen until the page is another one.
    if (found && needsNewPlayer(found.video)) return reopen(600, lesson.id)
    busy = isComing.value = false
    // The film before is still there.
    if (!found) return void (current.value = played.value?.lesson ?? lesson)
    if (trial.value) lesson.try_num = trial.value
    const mark = getLocalVideoProgress(lesson.id)
    const left = { ...found.video, view_rate: lesson.view_rate, mark: mark ? mark.seek : undefined }
    const start = startOf(left, way.resumesByMark)
    if (found.isKept !== Boolean(played.value?.isKept))
      toast(found.isKept ? '正在播放本地视频' : '已切换至在线播放', 2000)
    const followed = followLesson(lesson, found.video, start, way.counts)
    played.value = { ...found, ...followed, lesson }
    goesOn.value = false
    film.value = filmOf(played.value, info.value!, start)
  }

  /** Turns to another lesson. Answers whether it did. */
  function choose(lesson: LessonItem): boolean {
    if (trial.value && !lesson.try_num) {
      void modal({ title: '未购买', content: '请购买后再观看' })
      return false
    }
    if (busy) return false
    busy = true
    void played.value?.leave()
    isLeft.value = isPlaying.value = false
    current.value = lesson
    rememberLesson(course_id, chapter_id, lesson)
    void open()
    page.later(500, () => lesson.lock_status === 0 && !lesson.try_num && offer())
    return true
  }

  /** Turns to the lesson after this one. Answers whether it did. */
  function next(): boolean {
    const following = lessons.value[lessons.value.indexOf(current.value!) + 1]
    if (following) return choose(following)
    void modal({ title: '播放失败', content: '已经是最后一节课了', showCancel: false })
    return false
  }

  /** A credential does not last as long as a film: with a new one it goes on where it is. */
  const renew = once(async (position: number) => {
    const renewed = played.value!
    const credential = await credentialFor(renewed.video, way)
    if (!credential || played.value !== renewed) return
    renewed.expires = credential.expires
    if (credential.address === renewed.address) return
    renewed.address = credential.address
    goesOn.value = true
    film.value = filmOf(renewed, info.value!, position)
  })

  /** The page anew: after a purchase the lesson that was left comes first, and what was bought is open. */
  function reopen(wait = 500, lesson?: Id): void {
    const counts = { studyTime, total_length, node_num }
    isReplaced = true
    const replace = () => {
      if (page.onTop) redirectTo(way.route, { course_id, chapter_id, ...counts, curid: lesson })
    }
    page.later(wait, () => {
      replace()
      page.onShow(replace) // something may cover the page by now
    })
  }

  const kept = (quality: string) => (way.keepsQuality.byName ? qualityName(quality) : quality)

  const leave = () => void played.value?.leave()
  page.onHide(leave)
  page.onUnload(leave)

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
    isLeft,
    isPlaying,
    isComing,
    isFromChannel,
    open,
    choose,
    next,

    /** Waits until nothing else is under way, and keeps other lessons away for a moment. */
    holdsTab(): boolean {
      if (way.tabsWait && busy) return true
      busy = true
      page.later(250, () => (busy = false))
      return false
    },

    keepQuality: (quality: string) => storage.set('localQuality', kept(quality)),

    async pickQuality(picked: string): Promise<void> {
      const quality = kept(picked)
      if (way.keepsQuality.atOnce) storage.set('localQuality', quality)
      const { id, video_id } = played.value!.video
      if (isDone(await reportQuality(id, video_id, quality))) storage.set('localQuality', quality)
    },

    reopen,
    at(position: number): void {
      played.value!.at(position)
      if (played.value!.expires < Date.now()) void renew(position)
    },
  }
}

export type Lesson = ReturnType<typeof useLesson>
