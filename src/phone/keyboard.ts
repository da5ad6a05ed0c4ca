import { reactive, readonly } from 'vue'

/** The phone's keyboard, in px: how high it stands, and how much of the window it covers. Some phones make room. */
const state = reactive({ height: 0, covers: 0 })
export const keyboard = readonly(state)

/** A smaller change of height is a browser's bar, not a keyboard. */
const leastPx = 100
/** The window without a keyboard. */
const whole = { width: innerWidth, height: innerHeight }

/** A web page that the app shows may have fields of its own. */
const typing = () => Boolean(document.activeElement?.matches('input, textarea, [contenteditable], iframe'))

function measure(): void {
  const { height, scale, offsetTop } = visualViewport!
  const seen = height * scale
  if (!typing() || innerWidth !== whole.width)
    Object.assign(whole, { width: innerWidth, height: innerHeight })
  const up = whole.height - seen >= leastPx
  state.height = up ? Math.round(whole.height - seen) : 0
  // An iPhone may have moved the window up already, to show the field.
  state.covers = up ? Math.max(0, Math.round(innerHeight - offsetTop - seen)) : 0
}

window.visualViewport?.addEventListener('resize', measure)
window.visualViewport?.addEventListener('scroll', measure)

/** Brings up a keyboard where there is none, as at a desk. */
export function playKeyboard(height: number): void {
  Object.assign(state, { height, covers: height })
}
