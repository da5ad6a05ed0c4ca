import { watch } from 'vue'
import { asksSomething } from '../overlays'
import { goBack, screen } from './stack'

/**
 * Makes the browser's back button the phone's back key: the browser's history is kept as deep as the page stack.
 * Its entries hold a depth and nothing else, so that no query ever stands in an address.
 */
export function followBackButton(): void {
  const depthHere = () => (history.state as { depth?: number } | null)?.depth ?? 0
  let position = depthHere()
  let travelling = false

  function wantedDepth(): number {
    const { stack } = screen
    const [first] = stack
    // A page by itself uses its back too, to go home or to close what stands open over it.
    const backStays = first && (!first.style.quit || first.popups.size > 0 || asksSomething())
    return Math.max(backStays ? 1 : 0, stack.length - 1)
  }

  function follow(): void {
    if (travelling) return
    const wanted = wantedDepth()
    while (position < wanted) history.pushState({ depth: ++position }, '')
    if (position > wanted) {
      travelling = true
      history.go(wanted - position)
    }
  }

  addEventListener('popstate', () => {
    // A launch link that was typed into the address has added an entry of its own, which is no page.
    if (location.hash) history.replaceState({ depth: position + 1 }, '', location.pathname + location.search)
    const arrived = depthHere()
    const steps = position - arrived
    position = arrived
    if (travelling) travelling = false
    else if (steps > 0) goBack(steps, 'person')
    follow()
  })
  watch(wantedDepth, follow, { immediate: true })
}
