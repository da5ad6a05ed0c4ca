import { player, type FilmEvents, type FilmToShow } from '@/phone/outside/player'

/** A player that forgets to say that it is there must not cost the person their place. */
const longestJumpMs = 10_000

export type FilmListeners = { [Name in keyof FilmEvents]: (...given: FilmEvents[Name]) => void }

/**
 * A film in the player, which may be slow and talkative: what it tells of a place that it is leaving, or when it was closed,
 * is not passed on. Until it is ready, it can't jump, and takes neither a speed nor a volume.
 */
export function steadyFilm(film: FilmToShow, box: HTMLElement, listeners: FilmListeners) {
  let isReady = false
  let isClosed = false
  /** A jump is under way until then, or until it is there. */
  let jumpsUntil = 0

  const shown = player.open(film, box, (name, ...given) => {
    if (isClosed) return
    if (name === 'ready') isReady = true
    if (name === 'time' && (!isReady || performance.now() < jumpsUntil)) return
    ;(listeners[name] as (...given: unknown[]) => void)(...given)
  })

  return {
    source: film.source,
    get isReady(): boolean {
      return isReady
    },
    play: () => shown.play(),
    pause: () => shown.pause(),

    async jump(to: number): Promise<void> {
      if (!isReady) return
      const until = (jumpsUntil = performance.now() + longestJumpMs)
      await shown.seek(to).catch(() => {})
      if (jumpsUntil === until) jumpsUntil = 0
    },

    setSpeed: (rate: number) => void (isReady && shown.setSpeed(rate)),
    setVolume: (loudness: number) => void (isReady && shown.setVolume(loudness)),

    close(): void {
      isClosed = true // first, as it may tell of its end
      shown.close()
    },
  }
}

export type SteadyFilm = ReturnType<typeof steadyFilm>
