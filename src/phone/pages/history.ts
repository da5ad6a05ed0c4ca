import { watch } from 'vue'
import { asksSomething } from '../overlays'
import { goBack, screen } from './stack'

const depthHere = () => (history.state as { depth?: number } | null)?.depth ?? 0

/** How often back has something to do before it leaves the app. */
function wantedDepth(): number {
  const { stack } = screen
  const [first] = stack
  // A page by itself uses its back too, to go home or to close what stands open over it.
  const backStays = first && (!first.style.quit || first.popups.size > 0 || asksSomething())
  return Math.max(backStays ? 1 : 0, stack.length - 1)
}

/**
 * Makes the browser's back button the phone's back key: the browser's history is at least as deep as the page stack.
 * Its entries hold a depth and nothing else, so that no query ever stands in an address. Entries that are left over,
 * by a page's own way back or a reload, serve the next pages; the last back jumps over them and leaves the app.
 */
export function followBackButton(): void {
  let position = depthHere()

  function follow(): void {
    while (position < wantedDepth()) history.pushState({ depth: ++position }, '')
  }

  addEventListener('popstate', () => {
    // A launch link that was typed into the address has added an entry of its own, which is no page.
    if (location.hash) history.replaceState({ depth: position + 1 }, '', location.pathname + location.search)
    const steps = position - depthHere()
    position = depthHere()
    if (steps > 0) {
      if (wantedDepth() > 0) goBack(steps, 'person')
      else history.go(-1 - position)
    }
    follow()
  })
  watch(wantedDepth, follow, { immediate: true })
}
