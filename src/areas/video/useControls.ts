import { computed, onScopeDispose, ref } from 'vue'
import type { FilmEngine } from './useFilm'

/** A comment takes longer to write than controls stay by themselves. */
const stayForTyping = 60_000

/** The controls go a while after the last touch, `stay` in ms; a film that stands still keeps them. */
export function useControls({ state }: FilmEngine, stay: () => number) {
  const isTouched = ref(true)
  let isTyping = false
  let hide = 0
  onScopeDispose(() => clearTimeout(hide))

  function show(): void {
    isTouched.value = true
    clearTimeout(hide)
    hide = window.setTimeout(() => (isTouched.value = false), isTyping ? stayForTyping : stay())
  }

  return {
    shown: computed(() => isTouched.value || state.value !== 'playing'),
    show,
    typing(now: boolean): void {
      isTyping = now
      show()
    },
  }
}
