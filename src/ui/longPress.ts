import { toValue, type MaybeRefOrGetter } from 'vue'

/** How far a resting finger may stray up or down. */
const reachPx = 100

/**
 * Listeners for `v-on`: `run` is called when a finger or the mouse rests on an element for `after` ms. Lifting the
 * finger afterwards doesn't count as a tap.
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
    // When a finger scrolls the page a little, the browser says that its pointer has left. The finger is still there.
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
    // Otherwise the phone's own menu for pictures and texts would open.
    contextmenu: (event: Event) => event.preventDefault(),
  }
}
