import { ref, type Ref } from 'vue'
import type { Page } from '@/phone/pages'

export interface Clock {
  /** Whole seconds. Only what shows the time may watch it: it changes every second. */
  readonly seconds: Readonly<Ref<number>>
  /** Goes on from here, as if so many seconds had passed. */
  set(seconds: number): void
}

/** Counts the seconds on a page, also while the phone sleeps. */
export function useClock(page: Page): Clock {
  let started = Date.now()
  const seconds = ref(0)
  const tick = () => (seconds.value = Math.floor((Date.now() - started) / 1000))
  page.every(1000, tick)
  return {
    seconds,
    set(given) {
      started = Date.now() - given * 1000
      tick()
    },
  }
}
