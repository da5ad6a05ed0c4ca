/** What can open over something else, or lie beneath it. */
const layers = '.page, .van-overlay, .sheet-mask, [role="dialog"]'

/**
 * The second half of a double tap is meant for what the first half hit. It neither closes what has just opened there,
 * nor confirms a question that nobody has read yet.
 */
export function dropSecondTaps(): void {
  let last = { at: -Infinity, x: 0, y: 0, layer: null as Element | null }
  addEventListener(
    'click',
    event => {
      const { timeStamp: at, clientX: x, clientY: y } = event
      const layer = (event.target as Element).closest(layers)
      const isRepeated = at - last.at < 300 && Math.hypot(x - last.x, y - last.y) < 20
      if (isRepeated && layer !== last.layer) {
        event.stopPropagation()
        event.preventDefault()
        last.at = at
      } else last = { at, x, y, layer }
    },
    { capture: true },
  )
}
