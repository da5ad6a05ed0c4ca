import { isOffline } from '@/phone/network'
import { session } from '@/store/session'
import { inTurn } from '@/utils/inTurn'
import { getLocalVideoProgress, localVideoProgress } from './resumePoints'

/** How the service is told of a film. Each answers whether it has confirmed it. */
export interface PlaceService {
  left(seconds: number): Promise<boolean>
  ended?(): Promise<boolean>
}

/** How far the place that is kept on the phone may lag behind the film. */
const markEverySeconds = 3

/**
 * By person and film: how to tell the service what it has not confirmed. The network may come back after the page is gone.
 */
const untold = new Map<string, () => Promise<void>>()
addEventListener('online', () => untold.forEach(tell => void tell()))

/**
 * Where the person is in a film: the one owner of it, for every way of playing. The phone marks the place all along.
 * As long as the service has not confirmed it, the phone's place counts, and is told again whenever there is a reason.
 */
export function filmPlace(film: number | string, service?: PlaceService) {
  const user = session.user?.id
  const known = () => getLocalVideoProgress(film, user)
  let place = 0
  /** The place that is kept on the phone. */
  let marked = 0

  function mark(): void {
    marked = place
    localVideoProgress(film, place, {}, user)
  }

  /** What the service can be told now: nothing without a network, nor once somebody else has signed in. */
  const news = () => !isOffline() && session.user?.id === user && known()

  function isUntold(): boolean {
    const now = known()
    return Boolean(service && now && (now.ended || (now.seek && !now.told)))
  }

  async function send(): Promise<void> {
    if (!service) return
    const before = news()
    if (before && before.ended && (await service.ended?.())) confirm(0, { ended: undefined })
    const now = news()
    if (now && now.seek && !now.told && (await service.left(now.seek))) confirm(now.seek)
  }

  /** The service has `heard` this place. The person may have gone on meanwhile: then the new one is still to be told. */
  function confirm(heard: number, more = {}): void {
    const now = known()
    if (!now) return
    const told = now.seek === heard ? Date.now() : undefined
    localVideoProgress(film, now.seek, { told, ...more }, user)
  }

  function tell(): Promise<void> {
    if (place !== marked) mark()
    const key = `${user} ${film}`
    const telling = inTurn(`place in film ${key}`, send)
    void telling.then(() => (isUntold() ? untold.set(key, tell) : untold.delete(key)))
    return telling
  }

  return {
    /**
     * Where the film goes on, in seconds. `says` is what the service has answered, `asked` when it was asked. An answer
     * from before it had confirmed the phone's place is out of date; a later one may come from another phone, and counts.
     */
    start(says: number, asked = 0): number {
      const point = known()
      const isNewer = point && point.told && point.told < asked
      place = marked = point && !isNewer ? point.seek : says
      return place
    },

    /** The film has got so far. */
    at(seconds: number): void {
      place = seconds
      if (place > marked + markEverySeconds || place < marked) mark()
    },

    /**
     * The person has jumped there. The service isn't told yet: it counts all that lies before a place as studied, and
     * they may only be looking for another one.
     */
    jumped(seconds: number): void {
      place = seconds
      mark()
    },

    /** A film that was seen to its end begins anew the next time. */
    ended(): void {
      place = 0
      mark()
      if (service?.ended) localVideoProgress(film, 0, { ended: true }, user)
      void tell()
    },

    /** Tells the service what it does not know yet. For whenever the person leaves the film, if only for a while. */
    tell,
  }
}
