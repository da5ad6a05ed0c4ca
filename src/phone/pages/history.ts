import { watch } from 'vue'
import { goBack, screen } from './stack'

/**
 * Makes the browser's back button the phone's back key: the browser's history is kept as deep as the page stack.
 * Its entries hold a depth and nothing else, so that no query ever stands in an address.
 */
export function followBackButton(): void {
  let position = (history.state as { depth?: number } | null)?.depth ?? 0
  let travelling = false

  function wantedDepth(): number {
    const { stack } = screen
    const alone = stack.length === 1 && !stack[0]!.style.quit // its back leads home
    return alone ? 1 : Math.max(0, stack.length - 1)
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

  addEventListener('popstate', event => {
    const arrived = (event.state as { depth?: number } | null)?.depth ?? 0
    const steps = position - arrived
    position = arrived
    if (travelling) travelling = false
    else if (steps > 0) goBack(steps, 'person')
    follow()
  })
  watch(wantedDepth, follow, { immediate: true })
}
