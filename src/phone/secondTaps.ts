/** What can open over something else, or lie beneath it. */
const layers = '.page, .van-overlay, .sheet-mask, [role="dialog"]'
/** What answers to a finger. */
const controls = 'button, a, [role="button"], [role="tab"]'

/**
 * The second half of a double tap is meant for what the first half hit. It neither closes what has just opened there,
 * nor confirms a question that nobody has read yet, nor presses a button that has moved under the finger. When the
 * button is still there, what a second tap does is its own business.
 */
export function dropSecondTaps(): void {
  let last = { at: -Infinity, x: 0, y: 0, layer: null as Element | null, control: null as Element | null }
  addEventListener(
    'click',
    event => {
      const { timeStamp: at, clientX: x, clientY: y } = event
      const target = event.target as Element
      const layer = target.closest(layers)
      const control = target.closest(controls)
      const isRepeated = at - last.at < 300 && Math.hypot(x - last.x, y - last.y) < 20
      const hasMoved = layer !== last.layer || (last.control && control !== last.control)
      if (isRepeated && hasMoved) {
        event.stopPropagation()
        event.preventDefault()
        last.at = at
      } else last = { at, x, y, layer, control }
    },
    { capture: true },
  )
}
