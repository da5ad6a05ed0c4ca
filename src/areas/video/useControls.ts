import { computed, onScopeDispose, ref } from 'vue'
import type { FilmEngine } from './useFilm'

/** How long the controls stay at most while somebody writes a comment, or has a finger on the film. */
const busyMs = 60_000

/** Hides the controls `stayMs` after the last touch, unless the film is paused. */
export function useControls({ state }: FilmEngine, stayMs: () => number) {
  const isTouched = ref(true)
  let isTyping = false
  let hide = 0
  onScopeDispose(() => clearTimeout(hide))

  function show(forMs = isTyping ? busyMs : stayMs()): void {
    isTouched.value = true
    clearTimeout(hide)
    hide = window.setTimeout(() => (isTouched.value = false), forMs)
  }

  return {
    shown: computed(() => isTouched.value || state.value !== 'playing'),
    show: () => show(),
    /** For as long as a finger is there: a slider that went from under it would jump. */
    hold: () => show(busyMs),
    typing(now: boolean): void {
      isTyping = now
      show()
    },
  }
}
