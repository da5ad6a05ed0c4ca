/**
 * A tap is meant for what the finger came down on. A row that comes in above, or a question over the page, may put
 * something else there before the finger lifts: that isn't pressed then. Apple's browsers see to it by themselves.
 */
export function dropMovedTaps(): void {
  let touched: readonly EventTarget[] = []
  addEventListener('pointerdown', event => (touched = event.composedPath()), { capture: true })
  addEventListener(
    'click',
    event => {
      const target = event.target as Element
      // What was drawn anew under the finger still stands in the same row or button.
      const held = touched.find((one): one is Element => one instanceof Element && one.isConnected)
      if ((event as PointerEvent).pointerType !== 'touch' || !held) return
      if (held.contains(target) || target.contains(held)) return
      event.stopImmediatePropagation()
      event.preventDefault()
    },
    { capture: true },
  )
}
