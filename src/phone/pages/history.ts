import { watch } from 'vue'
import { isRestarting, restartApp } from '../device'
import { asksSomething } from '../overlays'
import { goBack, screen } from './stack'

interface Entry {
  depth: number
  /** It was added soon after a tap. */
  isTapped?: boolean
}

/** Browsers take what an app does within this time after a tap for the person's own doing. */
const tapCountsMs = 5000

const entryHere = () => history.state as Entry | null
const depthHere = () => entryHere()?.depth ?? 0

/** How many times the person can go back before they leave the app. */
function wantedDepth(): number {
  const { stack } = screen
  const [first] = stack
  // A page by itself uses its back too, to go home or to close what stands open over it.
  const backStays = first && (!first.style.quit || first.popups.size > 0 || asksSomething())
  return Math.max(backStays ? 1 : 0, stack.length - 1)
}

/**
 * Makes the browser's back button the phone's back key. Entries of the browser's history hold a depth and nothing else,
 * so that no query ever stands in an address.
 *
 * Browsers skip entries that were added without a tap, and would leave the app. A back that closes a popup uses up an
 * entry, though the page stays: no tap has happened, so a new one in its place would be skipped. That is why there is
 * always one entry more than needed, to which the history goes forward after such a back.
 *
 * On a tab with nothing open the history goes to its beginning, so that the next back leaves the app.
 *
 * Most browsers stop skipping an entry after a later tap. On iPhones only a tap before it counts: so the next tap makes the
 * entries anew.
 */
export function followBackButton(): void {
  let position = depthHere()
  let deepest = position
  /** Where this module has sent the history to. A busy phone may take its time to get there. */
  let target: number | undefined
  let isTravelling = false
  let arrivalTimer = 0
  let leavingTimer = 0
  let tappedAt = -Infinity
  const hasTapped = () => performance.now() - tappedAt < tapCountsMs

  function travel(to: number): void {
    if (isRestarting) return // the browser would drop the restart
    target = to
    isTravelling = true
    history.go(to - position)
    if (to < position) return
    // A web page shown in the app may have cut the later entries off: then nothing happens.
    arrivalTimer = window.setTimeout(() => {
      isTravelling = false
      deepest = position
      follow()
    }, 1000)
  }

  function follow(mayAdd = hasTapped()): void {
    clearTimeout(leavingTimer)
    if (isTravelling) return
    const wanted = wantedDepth()
    const withSpare = wanted && wanted + 1
    if (position < withSpare && deepest >= withSpare && !mayAdd) travel(withSpare)
    while (!isTravelling && position < withSpare)
      history.pushState({ depth: (deepest = ++position), isTapped: hasTapped() } satisfies Entry, '')
    if (!wanted && position) leavingTimer = window.setTimeout(() => travel(0), 1000)
  }

  function tapped(): void {
    tappedAt = performance.now()
    if (isTravelling || !position || entryHere()?.isTapped) return
    travel(0)
    deepest = 0
  }

  function goneTo(event: PopStateEvent): void {
    // Popups would close by themselves as well, all that stand open at once.
    event.stopImmediatePropagation()
    // The person's back has called the restart off. Until this event is over the browser may drop the next one, too.
    if (isRestarting) return void setTimeout(restartApp)
    if (location.hash) {
      // A launch link that was typed into the address has added an entry of its own, which is no page.
      deepest = position + 1
      history.replaceState({ depth: deepest }, '', location.pathname + location.search)
    }
    const steps = position - depthHere()
    position = depthHere()
    const isBack = steps > 0 && position !== target
    clearTimeout(arrivalTimer)
    target = undefined
    isTravelling = false
    /** By the browser's own gesture. */
    const hasSlidOut = Boolean(event.hasUAVisualTransition)
    if (isBack && wantedDepth()) goBack(steps, 'person', !hasSlidOut)
    else if (isBack) history.go(-1 - position)
    follow(false)
  }

  addEventListener('popstate', goneTo, { capture: true })
  addEventListener('click', tapped, { capture: true })
  watch(wantedDepth, () => follow(), { immediate: true })
}
