import { computed, onScopeDispose, ref, shallowRef, type Ref } from 'vue'
import { usePage } from '@/phone/pages'
import { qualityCode } from './qualities'
import { steadyFilm, type FilmListeners, type SteadyFilm } from './steadyFilm'
import type { Film, FilmNews, Quality } from './types'

type FilmState = 'empty' | 'still' | 'loading' | 'playing' | 'paused' | 'ended' | 'failed'

const reportEveryMs = 500
const qualityKnownAfterMs = 1000
/** A film that only goes on loading won't come by itself. */
const failedAfterMs = 30_000

/** Nobody has to see the credits: a film that was left so near its end, in seconds or as a part of it, begins anew. */
const credits = { seconds: 5, part: 0.02 }
const isAtEnd = (place: number, length: number) =>
  length - place < Math.max(credits.seconds, credits.part * length)

/** The player finds the qualities of a credential by itself: only others have an address. */
type OneQuality = Pick<Quality, 'name'> & Partial<Quality>
const isCredential = (source: Film['source']) => typeof source === 'object' && 'vid' in source
const hasAddresses = (source: Film['source'] | undefined): source is readonly Quality[] =>
  Array.isArray(source)

export type TellNews = <News extends keyof FilmNews>(news: News, ...given: FilmNews[News]) => void

/**
 * Plays one film after another in the same `box`. A page that is covered or left plays nothing. When the person starts a
 * film again that has failed, `askAgain` may have the page ask for it anew, and answers whether it does. Otherwise the
 * same source is tried again.
 */
export function useFilm(
  box: Readonly<Ref<HTMLElement | undefined>>,
  tell: TellNews,
  askAgain: () => boolean = () => false,
) {
  const page = usePage()
  const film = shallowRef<Film>()
  const quality = shallowRef<OneQuality>()
  const state = ref<FilmState>('empty')
  const position = ref(0)
  const duration = ref(0)
  /** Until then its cover is shown. */
  const hasPicture = ref(false)
  const speed = ref(1)
  /** From 0 to 1. */
  const volume = ref(1)

  /** The qualities that the player has found by a credential. */
  const found = shallowRef<readonly string[]>([])

  const qualities = computed<readonly OneQuality[]>(() => {
    const { source } = film.value ?? {}
    if (hasAddresses(source)) return source
    return (found.value.length ? found.value : ['']).map(name => ({ name }))
  })

  let shown: SteadyFilm | undefined
  /** It is to begin where the person left it the last time. */
  let isResumed = false
  /** It was started, and not stopped since: asked for anew, or in another quality, it plays as soon as it comes. */
  let isStarted = false
  /** While it plays, its place is reported; while it loads, it is given up after a while. */
  let stopTimer = () => {}
  let stopReading = () => {}

  /** Has the player show the film in this quality. As soon as it can, it goes to the `position`. */
  function load(next: OneQuality | undefined): void {
    stopTimer()
    shown?.close()
    shown = undefined
    quality.value = next
    if (!box.value || !film.value || !next) return
    const { source, quality: chosen } = film.value
    const from = hasAddresses(source) ? next.address : source
    if (!from) return
    shown = steadyFilm({ source: from, quality: next.name || chosen }, box.value, listeners)
    tell('loading')
  }

  const qualityFor = (name = '') =>
    qualities.value.find(each => qualityCode(each.name) === qualityCode(name)) ?? qualities.value[0]

  /** Shows a film in place of the former one, and starts it at once if `playing`. */
  function open(next: Film, playing = false): void {
    if (next.goesOn && film.value) return goOn(next)
    close()
    film.value = next
    state.value = 'still'
    hasPicture.value = false
    position.value = within(next.start ?? 0)
    isResumed = true
    load(qualityFor(next.quality))
    stopReading = page.later(
      qualityKnownAfterMs,
      () => quality.value?.name && tell('qualityKnown', quality.value.name),
    )
    if (playing) play()
  }

  function goOn(next: Film): void {
    const plays = isStarted
    film.value = next
    // A player goes on with the credential that it has, for as long as it can.
    if (shown && state.value !== 'failed' && isCredential(next.source))
      return void (quality.value = qualityFor(quality.value?.name))
    if (state.value !== 'still' && state.value !== 'ended') state.value = 'paused'
    load(qualityFor(quality.value?.name || next.quality))
    if (plays) play()
  }

  function close(): void {
    stopReading()
    isStarted = false
    load(undefined)
    film.value = undefined
    found.value = []
    state.value = 'empty'
    position.value = duration.value = 0
  }

  function play(): void {
    // Its address may have arrived after the person has gone on.
    if (!film.value || !page.seen) return
    if (film.value.locked) return tell('locked')
    isStarted = true
    if (state.value === 'failed') {
      if (askAgain()) return
      load(quality.value)
    }
    if (state.value === 'ended' && position.value === duration.value) goTo(0)
    shown?.play()
  }

  function pause(): void {
    isStarted = false
    shown?.pause()
    listeners.pause() // a player that was about to start may have nothing to tell
  }

  /** The nearest place that may be shown: not beyond a trial's end, and of a locked film the first picture only. */
  function within(to: number): number {
    const { locked, trial } = film.value ?? {}
    return Math.max(0, Math.min(to, duration.value || Infinity, locked ? 0 : trial || Infinity))
  }

  function goTo(to: number): void {
    isResumed = false
    position.value = within(to)
    void shown?.jump(position.value)
  }

  /** The person has chosen this place, and the page hears of it. */
  function seek(to: number): void {
    goTo(to)
    if (film.value?.locked) return
    hasPicture.value = Boolean(shown?.isReady)
    tell('jumped', position.value)
  }

  function setSpeed(rate: number): void {
    speed.value = rate
    shown?.setSpeed(rate)
  }

  function setVolume(loudness: number): void {
    volume.value = loudness
    shown?.setVolume(loudness)
  }

  function setQuality(next: OneQuality): void {
    load(next)
    if (isStarted) play()
    tell('quality', next.name)
  }

  function report(): void {
    if (!endTrial()) tell('position', position.value)
  }

  /** Nobody sees more of a trial than they may, wherever they have jumped to. */
  function endTrial(): boolean {
    const { trial } = film.value ?? {}
    if (!trial || !isStarted || position.value < trial) return false
    pause()
    goTo(0) // whoever starts it again sees the trial again
    tell('trialEnded')
    return true
  }

  function stand(next: FilmState): void {
    stopTimer()
    state.value = next
    if (next === 'playing') stopTimer = page.every(reportEveryMs, report)
    if (next === 'loading') stopTimer = page.later(failedAfterMs, listeners.error)
  }

  const listeners: FilmListeners = {
    ready(seconds, names = []) {
      duration.value = seconds
      found.value = names
      if (names.length) quality.value = qualityFor(quality.value?.name || film.value!.quality)
      shown!.setSpeed(speed.value)
      shown!.setVolume(volume.value)
      if (isResumed && isAtEnd(position.value, within(Infinity))) goTo(0)
      else if (position.value) void shown!.jump(position.value)
      isResumed = false
      tell('ready')
    },
    length: seconds => void (duration.value = seconds),
    time(seconds) {
      position.value = seconds
      endTrial()
    },
    play() {
      // The button of a headset starts it wherever the person is by now.
      if (!page.seen) return pause()
      isStarted = true
      stand('loading')
      tell('play')
    },
    playing() {
      hasPicture.value = true
      stand('playing')
    },
    waiting() {
      stand('loading')
      tell('waiting')
    },
    pause() {
      if (state.value !== 'playing' && state.value !== 'loading') return
      isStarted = false
      stand('paused')
      tell('pause')
    },
    ended() {
      isStarted = false
      position.value = duration.value // some players end a little early
      stand('ended')
      tell('position', duration.value)
      tell('ended')
    },
    error() {
      const { source } = film.value!
      if (isCredential(source) && source !== shown?.source) {
        load(quality.value) // the newer one has been waiting for this
        if (isStarted) play()
        return
      }
      stand('failed')
      tell('failed')
    },
  }

  page.onHide(pause)
  onScopeDispose(close)

  return {
    film,
    state,
    position,
    duration,
    hasPicture,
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
