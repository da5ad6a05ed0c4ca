import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { modal } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed, refusalIn } from '@/request'
import { onChanged } from '@/store/changes'
import { session } from '@/store/session'
import { useLoaded } from '@/ui/useLoaded'
import { idOf, idsIn } from '@/utils/idOf'
import { latest } from '@/utils/latest'
import { lastStudied } from '../lastStudied'
import type { ChapterReply, LessonItem, LessonVideo } from '../types'
import { filmOf, isClosed } from './film'
import { findFilm, isEncrypted } from './findFilm'
import { firstLesson } from './firstLesson'
import { useLessonFilm } from './useLessonFilm'
import { offerOf } from './useOffers'
import { useReopen } from './useReopen'
import type { PlayMode } from './playModes'

interface Screen {
  /** Offers to buy a lesson. */
  offer: (lesson: LessonItem) => void
  pause: () => void
}

/** The lessons of a chapter, and the one that is played. */
export function useLesson(mode: PlayMode, { offer, pause }: Screen) {
  const page = usePage()
  const { course_id = 0, chapter_id = 0, curid } = idsIn(page.query)
  const { reopen, isReopening } = useReopen(mode.route)

  const chapter = useLoaded(() => mode.asks.lessons(course_id, chapter_id), { leaveAfterMs: 2000 })
  const info = computed(() => chapter.data.value?.info)
  const lessons = shallowRef<readonly LessonItem[]>([])
  /** The lesson that was chosen. Until its film has come, the one of the lesson before is still `played`. */
  const current = shallowRef<LessonItem>()
  // Whoever has to sign in again comes back to it, and not to the one that the page was opened with.
  if (curid) watch(current, lesson => lesson && (page.choices.curid = String(lesson.id)))
  const { show, ...lessonFilm } = useLessonFilm(mode)
  const { played, film } = lessonFilm
  /** The chosen lesson with its film. Notes, questions and downloads wait for it, or they would be the last one's. */
  const opened = computed(() => (played.value?.lesson === current.value ? played.value : undefined))
  const isLocked = computed(() => current.value?.lock_status === 0)
  /** The person had stopped at the lesson that the chapter opened with. */
  const wasLeft = ref(false)
  /** The film is being asked for. */
  const isComing = ref(false)
  /** Why the service has refused it, if it has said so. */
  const refusal = ref('')
  /** A lesson or a tab has just been chosen: for the moment, no other one can be. */
  let busy = false

  const isFromChannel = computed(() => session.user?.plat_form === 'tiktok' && !info.value?.buy_status)
  const trial = computed(() => (isFromChannel.value ? mode.channelTrial : undefined))
  const single = computed(() => (trial.value ? undefined : chapter.data.value && offerOf(chapter.data.value)))

  watch(chapter.data, reply => reply && begin(reply))
  void chapter.load()
  /** What was bought elsewhere is open, and a quiz that was handed in counts. */
  onChanged(['courses', 'chapters'], () => isReopening() || void chapter.load())

  function begin({ lists }: ChapterReply): void {
    const known = lessons.value
    const rowOf = ({ id }: LessonItem) => known.find(row => row.id === id) ?? reactive({} as LessonItem)
    // An open lesson is seen whole. Its row may still say how long the trial was.
    const trialOf = ({ lock_status, try_num }: LessonItem) => (lock_status && !trial.value ? 0 : try_num)
    lessons.value = lists.map(row => Object.assign(rowOf(row), row, { try_num: trialOf(row) }))
    const last = idOf(lastStudied.within(course_id, chapter_id)?.id)
    const first = firstLesson(lessons.value, current.value?.id ?? curid, last)
    if (!first) return void leaveEmpty()
    // Accounts from the channel can try the first lesson, and the one that the chapter opens with.
    if (trial.value) lessons.value[0]!.try_num = first.lesson.try_num = trial.value
    if (current.value !== first.lesson) {
      wasLeft.value = first.wasLeft
      current.value = first.lesson
    }
    if (!showsEnough()) void open()
  }

  /** When the chapter is loaded anew, the film plays on, unless more of it may be seen by now. */
  function showsEnough(): boolean {
    if (!film.value || !opened.value) return false
    const { trial, locked } = filmOf(opened.value.lesson, opened.value)
    return film.value.trial === trial && film.value.locked === locked
  }

  async function leaveEmpty(): Promise<void> {
    await page.untilSeen()
    await modal({ title: '温馨提示', content: '视频正在更新，请稍后', showCancel: false })
    page.leaveLater(0)
  }

  /** A player that was made for a plain film can't show an encrypted one. */
  let playsEncrypted: boolean | undefined
  function needsNewPlayer(video: LessonVideo): boolean {
    playsEncrypted ??= isEncrypted(video)
    return Boolean(mode.reloadsForEncrypted) && !playsEncrypted && isEncrypted(video)
  }

  /** The service knows the lesson: the film before plays no longer while this one comes. */
  function makeRoom(lesson: LessonItem): void {
    busy = false
    if (lesson !== played.value?.lesson) pause()
  }
  const find = latest((lesson: LessonItem) => findFilm(lesson.id, mode, () => makeRoom(lesson)))

  /** Asks for the film of the current lesson. `goesOn`: it is there already, but its address may have run out. */
  async function open(goesOn = false): Promise<void> {
    const lesson = current.value!
    isComing.value = true
    const reply = await find(lesson)
    const found = failed(reply) ? undefined : reply
    refusal.value = refusalIn(reply)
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
    show(lesson, found, goesOn)
  }

  let dropOffer = () => {}
  /** Half a second later, a lesson of which nothing can be seen is offered for sale, also when its film doesn't come. */
  function offerSoon(lesson: LessonItem): void {
    dropOffer()
    if (isClosed(lesson)) dropOffer = page.later(500, () => offer(lesson))
  }

  /** Turns to another lesson. Answers whether it did. */
  function choose(lesson: LessonItem): boolean {
    if (trial.value && !lesson.try_num) {
      void modal({ title: '未购买', content: '请购买后再观看' })
      return false
    }
    if (busy) return false
    busy = true
    void played.value?.place.tell()
    wasLeft.value = false
    current.value = lesson
    lastStudied.keepWithin(course_id, chapter_id, lesson)
    void open()
    offerSoon(lesson)
    return true
  }

  /** Turns to the lesson after this one. Answers whether it did. */
  function next(): boolean {
    const following = lessons.value[lessons.value.indexOf(current.value!) + 1]
    if (following) return choose(following)
    void modal({ title: '播放失败', content: '已经是最后一节课了', showCancel: false })
    return false
  }

  return {
    ...lessonFilm,
    chapter,
    info,
    single,
    lessons,
    current,
    opened,
    isLocked,
    wasLeft,
    isComing,
    refusal,
    isFromChannel,
    choose,
    next,
    /** After a purchase, with the lesson that was for sale. */
    reopen: (lesson = current.value!) => reopen(500, lesson.id),

    /** Asks for a film that is missing or has failed. */
    retry(): void {
      if (!isComing.value) void open(opened.value !== undefined)
    },

    /** Whether the film's credential is over: then another one is asked for in place of the person. */
    hasRunOut: () => Boolean(opened.value && opened.value.expires < Date.now()),

    /** Answers whether a tapped tab can't open yet. If it can, no lesson can be chosen for a moment. */
    refusesTab(): boolean {
      if (mode.tabsWait && busy) return true
      busy = true
      page.later(250, () => (busy = false))
      return false
    },
  }
}

export type Lesson = ReturnType<typeof useLesson>
