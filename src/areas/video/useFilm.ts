import { computed, onScopeDispose, ref, shallowRef, type Ref } from 'vue'
import { usePage } from '@/phone/pages'
import { qualityCode } from './qualities'
import { attach } from './source'
import type { Film, FilmNews, Quality } from './types'

type FilmState = 'empty' | 'still' | 'loading' | 'playing' | 'paused' | 'ended' | 'failed'

const reportEveryMs = 500
const qualityKnownAfterMs = 1000

/** Nobody has to see the credits: a film that was left so near its end, in seconds or as a part of it, begins anew. */
const credits = { seconds: 5, part: 0.02 }
const isAtEnd = (place: number, length: number) =>
  length - place < Math.max(credits.seconds, credits.part * length)

export type TellNews = <News extends keyof FilmNews>(news: News, ...given: FilmNews[News]) => void

/**
 * Plays one film after another in one video element, which is to have the `listeners`. A page that is covered or left
 * plays nothing. When the person starts a film again that has failed, `askAgain` may have the page ask for it anew, and
 * answers whether it does. Otherwise the same address is tried again.
 */
export function useFilm(
  element: Readonly<Ref<HTMLVideoElement | undefined>>,
  tell: TellNews,
  askAgain: () => boolean = () => false,
) {
  const page = usePage()
  const film = shallowRef<Film>()
  const quality = shallowRef<Quality>()
  const state = ref<FilmState>('empty')
  const position = ref(0)
  const duration = ref(0)
  const speed = ref(1)
  /** From 0 to 1. */
  const volume = ref(1)

  const qualities = computed<readonly Quality[]>(() => {
    const source = film.value?.source ?? []
    return typeof source === 'string' ? [{ name: '', address: source }] : source
  })

  let detach = () => {}
  /** Where the film goes on as soon as its length is known. */
  let startAt = 0
  /** That is where the person left it the last time. */
  let isResumed = false
  /** The person has started the film, and the page is asking for it anew: it plays as soon as it comes. */
  let isAwaited = false
  let reports = 0
  let stopReading = () => {}

  function load(next: Quality | undefined, at: number): void {
    stopReports()
    detach()
    detach = () => {}
    quality.value = next
    startAt = at
    if (element.value && next?.address) detach = attach(element.value, next.address)
  }

  function loadQuality(name = ''): void {
    const known = qualities.value.find(each => qualityCode(each.name) === qualityCode(name))
    load(known ?? qualities.value[0], position.value)
  }

  /** Shows a film in place of the former one, and starts it at once if `playing`. */
  function open(next: Film, playing = false): void {
    if (next.goesOn && film.value) return goOn(next)
    close()
    film.value = next
    state.value = 'still'
    position.value = within(next.start ?? 0)
    isResumed = true
    loadQuality(next.quality)
    stopReading = page.later(
      qualityKnownAfterMs,
      () => quality.value?.name && tell('qualityKnown', quality.value.name),
    )
    if (playing) play()
  }

  function goOn(next: Film): void {
    const plays = isAwaited || element.value?.paused === false
    film.value = next
    if (state.value !== 'still' && state.value !== 'ended') state.value = 'paused'
    loadQuality(quality.value?.name || next.quality)
    if (plays) play()
  }

  function close(): void {
    stopReading()
    isAwaited = false
    load(undefined, 0)
    film.value = undefined
    state.value = 'empty'
    position.value = duration.value = 0
  }

  function play(): void {
    // Its address may have arrived after the person has gone on.
    if (!film.value || !page.seen) return
    if (film.value.locked) return tell('locked')
    isAwaited = state.value === 'failed' && askAgain()
    if (isAwaited) return
    if (state.value === 'failed') load(quality.value, position.value)
    // A browser may refuse to start what nobody has tapped: the film stands still then.
    element.value?.play().catch(() => {})
  }

  const pause = () => element.value?.pause()

  /** The nearest place that may be shown: not beyond a trial's end, and of a locked film the first picture only. */
  function within(to: number): number {
    const { locked, trial } = film.value ?? {}
    return Math.max(0, Math.min(to, duration.value || Infinity, locked ? 0 : trial || Infinity))
  }

  function goTo(to: number): void {
    isResumed = false
    position.value = within(to)
    if (element.value?.readyState) element.value.currentTime = position.value
    else startAt = position.value
  }

  /** The person has chosen this place, and the page hears of it. */
  function seek(to: number): void {
    goTo(to)
    if (!film.value?.locked) tell('jumped', position.value)
  }

  function setSpeed(rate: number): void {
    speed.value = rate
    // A new source goes back to the default one.
    if (element.value) element.value.defaultPlaybackRate = element.value.playbackRate = rate
  }

  function setVolume(loudness: number): void {
    volume.value = loudness
    if (element.value) element.value.volume = loudness
  }

  function setQuality(next: Quality): void {
    const goesOn = state.value === 'playing' || state.value === 'loading'
    load(next, position.value)
    if (goesOn) play()
    tell('quality', next.name)
  }

  function report(): void {
    if (element.value && !endTrial()) tell('position', element.value.currentTime)
  }
  const stopReports = () => clearInterval(reports)
  function startReports(): void {
    stopReports()
    reports = window.setInterval(report, reportEveryMs)
  }

  /** Nobody sees more of a trial than they may, wherever they have jumped to. */
  function endTrial(): boolean {
    const { trial } = film.value ?? {}
    const video = element.value
    if (!trial || !video || video.paused || video.currentTime < trial) return false
    video.pause()
    goTo(0) // whoever starts it again sees the trial again
    tell('trialEnded')
    return true
  }

  function stand(next: FilmState): void {
    stopReports()
    if (film.value) state.value = next
  }

  const listeners = {
    loadedmetadata(): void {
      duration.value = element.value!.duration
      if (isResumed && isAtEnd(startAt, within(Infinity))) goTo(0)
      else if (startAt) element.value!.currentTime = startAt
      isResumed = false
    },
    durationchange: () => (duration.value = element.value!.duration || 0),
    timeupdate(): void {
      if (!film.value || element.value!.readyState < 1) return
      position.value = element.value!.currentTime
      endTrial()
    },
    play(): void {
      // The button of a headset starts it wherever the person is by now.
      if (!page.seen) return pause()
      stand('loading')
      tell('play')
    },
    playing(): void {
      stand('playing')
      startReports()
    },
    waiting: () => stand('loading'),
    pause(): void {
      // An ended film pauses too, and so does one that is taken away.
      if (!film.value || element.value!.ended || state.value === 'failed') return
      stand('paused')
      tell('pause')
    },
    ended(): void {
      stand('ended')
      tell('position', duration.value)
      tell('ended')
    },
    error(): void {
      if (!film.value || !quality.value) return
      stand('failed')
      tell('failed')
    },
  }

  page.onHide(pause)
  onScopeDispose(close)

  return {
    listeners,
    film,
    state,
    position,
    duration,
    speed,
    volume,
    quality,
    qualities,
    open,
    close,
    play,
    pause,
    goTo,
    seek,
    setSpeed,
    setVolume,
    setQuality,
  }
}

export type FilmEngine = ReturnType<typeof useFilm>
