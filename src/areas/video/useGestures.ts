import { onScopeDispose, ref, watch } from 'vue'
import type { FilmEngine } from './useFilm'

const doubleTapWithinMs = 250
/** A finger that moved no further was meant to stay where it is. */
const stillnessPx = 3

/**
 * Where a finger that moved sideways leads to: across the whole width it is half the film. What would lie outside of
 * the film is its end or its start.
 */
export function dragTarget(from: number, moved: number, width: number, duration: number): number {
  const offset = Math.floor((Math.abs(moved) / (2 * width)) * duration) * Math.sign(moved)
  return Math.max(0, Math.min(from + offset, duration))
}

/** Touches on the picture: two taps start and stop the film, a finger that moves sideways jumps within it. */
export function useGestures({ film, state, position, duration, play, pause, seek }: FilmEngine) {
  /** Where the film would go on if the finger left now. */
  const target = ref<number>()
  let touch: { x: number; from: number } | undefined
  const letGo = () => (touch = target.value = undefined)
  watch(film, letGo) // it was dragging within the film before
  let taps = 0
  const checks = new Set<number>()

  function countTap(): void {
    taps++
    const check = window.setTimeout(() => {
      checks.delete(check)
      if (taps >= 2 && state.value === 'playing') pause()
      else if (taps >= 2 && state.value === 'paused') play()
      taps = 0
    }, doubleTapWithinMs)
    checks.add(check)
  }
  onScopeDispose(() => checks.forEach(clearTimeout))

  return {
    target,
    listeners: {
      pointerdown({ clientX, pointerId, currentTarget }: PointerEvent): void {
        ;(currentTarget as HTMLElement).setPointerCapture(pointerId)
        countTap()
        touch = { x: clientX, from: position.value }
      },
      pointermove({ clientX, currentTarget }: PointerEvent): void {
        if (!touch || !duration.value) return
        const moved = clientX - touch.x
        if (target.value === undefined && Math.abs(moved) <= stillnessPx) return
        const { clientWidth } = currentTarget as HTMLElement
        target.value = dragTarget(touch.from, moved, clientWidth, duration.value)
      },
      pointerup(): void {
        if (target.value !== undefined) seek(target.value)
        letGo()
      },
      /** The phone has taken the finger for something else: nothing was chosen. */
      pointercancel: letGo,
    },
  }
}
