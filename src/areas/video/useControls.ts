import { computed, onScopeDispose, ref } from 'vue'
import type { FilmEngine } from './useFilm'

/** How long the controls stay while somebody writes a comment. */
const typingMs = 60_000

/** Hides the controls `stayMs` after the last touch, unless the film is paused. */
export function useControls({ state }: FilmEngine, stayMs: () => number) {
  const isTouched = ref(true)
  /** As long as a finger is there, nothing goes from under it. */
  const isHeld = ref(false)
  let isTyping = false
  let hide = 0
  onScopeDispose(() => clearTimeout(hide))

  function show(): void {
    isTouched.value = true
    clearTimeout(hide)
    hide = window.setTimeout(() => (isTouched.value = false), isTyping ? typingMs : stayMs())
  }

  return {
    shown: computed(() => isHeld.value || isTouched.value || state.value !== 'playing'),
    show,
    hold(now: boolean): void {
      isHeld.value = now
      show()
    },
    typing(now: boolean): void {
      isTyping = now
      show()
    },
  }
}
