/** Listeners for `v-on`: `run` when a finger or the mouse rests on an element. */
export function longPress(run: () => void, after = 500) {
  let timer = 0
  const stop = () => clearTimeout(timer)
  return {
    pointerdown: () => void (timer = window.setTimeout(run, after)),
    pointerup: stop,
    pointerleave: stop,
    pointercancel: stop,
    // The phone's own menu for pictures and texts would come in between.
    contextmenu: (event: Event) => event.preventDefault(),
  }
}
