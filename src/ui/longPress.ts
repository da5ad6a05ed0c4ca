import { toValue, type MaybeRefOrGetter } from 'vue'

/** How far a resting finger may stray up or down. */
const reachPx = 100

/**
 * Listeners for `v-on`: `run` when a finger or the mouse rests on an element for `after` ms. Letting go is no tap then,
 * for whatever the element holds.
 */
export function longPress(run: () => void, after: MaybeRefOrGetter<number> = 500) {
  let timer = 0
  let from = 0
  let hasRun = false
  const stop = () => clearTimeout(timer)
  return {
    pointerdown({ clientY }: PointerEvent): void {
      stop()
      from = clientY
      hasRun = false
      timer = window.setTimeout(() => {
        hasRun = true
        run()
      }, toValue(after))
    },
    pointerup: stop,
    // A finger that lets the page scroll a little is still there, though its pointer counts as gone.
    pointerleave: ({ pointerType }: PointerEvent) => pointerType === 'mouse' && stop(),
    touchmovePassive: ({ touches }: TouchEvent) => Math.abs(touches[0]!.clientY - from) > reachPx && stop(),
    touchend(event: TouchEvent): void {
      stop()
      // The tap would go to whatever has opened under the finger.
      if (hasRun && event.cancelable) event.preventDefault()
    },
    touchcancel: stop,
    clickCapture(event: Event): void {
      if (hasRun) event.stopImmediatePropagation()
      hasRun = false
    },
    // The phone's own menu for pictures and texts would come in between.
    contextmenu: (event: Event) => event.preventDefault(),
  }
}
