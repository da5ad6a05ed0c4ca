import { ref, type Ref } from 'vue'
import type { Page } from '@/phone/pages'

export interface Clock {
  /** Whole seconds. Only what shows the time may watch it: it changes every second. */
  readonly seconds: Readonly<Ref<number>>
  /** Goes on from here, as if so many seconds had passed. */
  set(seconds: number): void
}

/** Counts the seconds on a page, also while the phone sleeps. Whoever sets its clock back gains no time. */
export function useClock(page: Page): Clock {
  let started = Date.now()
  const seconds = ref(0)
  function set(given: number): void {
    started = Date.now() - given * 1000
    seconds.value = Math.floor(given)
  }
  page.every(1000, () => {
    const passed = Math.floor((Date.now() - started) / 1000)
    if (passed < seconds.value) set(seconds.value)
    else seconds.value = passed
  })
  return { seconds, set }
}
