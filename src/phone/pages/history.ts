import { watch } from 'vue'
import { isRestarting, restartApp } from '../device'
import { asksSomething } from '../overlays'
import { goBack, screen } from './stack'

/** What each entry of the browser's history holds. No query ever stands there, or in an address. */
interface Entry {
  /** How many entries of ours lie before it. */
  depth: number
  /** It was added soon after a tap. */
  isTapped?: boolean
}

const entryHere = () => history.state as Entry | null
const depthHere = () => entryHere()?.depth ?? 0

/** Browsers take what an app does within this time after a tap for the person's own doing. */
const tapCountsMs = 5000

/** How many times the person can go back before they leave the app. */
function backsInApp(): number {
  const { stack } = screen
  const [first] = stack
  // A page by itself uses its back too, to go home or to close what stands open over it.
  const backStays = first && (!first.style.quit || first.popups.size > 0 || asksSomething())
  return Math.max(backStays ? 1 : 0, stack.length - 1)
}

/** Whether a press of the back key counts now. While the history is on its way, the browser drops it. */
export const hearsBack = (): boolean => !backsInApp() || depthHere() > backsInApp()

/**
 * For a web page in the app that is gone: the links that somebody followed there have left entries at which a back would do
 * nothing. Older iPhones can't skip them.
 */
export let forgetWebPage = (): void => {}

/**
 * Makes the browser's back button the phone's back key. The history always has one spare entry, so that every press reaches
 * the app. Only where the next press is to leave the app does it stand at its beginning.
 *
 * Why one further: a back that closes a popup uses up an entry, though the page stays. Browsers skip entries that were added
 * without a tap, so a new one in its place would be worth nothing. Instead the history goes forward again, to the spare one.
 *
 * Most browsers no longer skip an entry once there was a tap after it. On iPhones only a tap before it counts: so the next
 * tap has the entries made anew.
 */
export function followBackButton(): void {
  /** The entry where the history stands, and the last one it has, both by their depth. */
  let position = depthHere()
  let last = position
  /** Where this module has sent the history to, until it is there. A busy phone may take its time. */
  let destination: number | undefined
  let arrivalTimer = 0
  let leavingTimer = 0
  let tappedAt = -Infinity
  const hasTapped = () => performance.now() - tappedAt < tapCountsMs

  /** Brings the history to where it should stand. */
  function settle(mayAdd = hasTapped()): void {
    clearTimeout(leavingTimer)
    if (destination !== undefined) return // it settles when it has arrived
    const backs = backsInApp()
    const wanted = backs + 1
    if (!backs) leavingTimer = window.setTimeout(() => travel(0), 1000)
    else if (position >= wanted) return
    else if (last >= wanted && !mayAdd) travel(wanted)
    else addEntries(wanted)
  }

  function addEntries(upTo: number): void {
    while (position < upTo)
      history.pushState({ depth: ++position, isTapped: hasTapped() } satisfies Entry, '')
    last = position
  }

  function travel(to: number): void {
    if (to === position || isRestarting) return // the browser would drop the restart
    destination = to
    history.go(to - position)
    if (to > position) arrivalTimer = window.setTimeout(cannotArrive, 1000)
  }

  /** A web page shown in the app may have cut the later entries off: then going forward does nothing. */
  function cannotArrive(): void {
    destination = undefined
    last = position
    settle()
  }

  forgetWebPage = () => {
    if (destination !== undefined || !position || !window.navigation?.canGoBack) return
    destination = position - 1
    window.navigation.back()
  }

  function tapped(): void {
    tappedAt = performance.now()
    if (destination !== undefined || !position || entryHere()?.isTapped) return
    travel(0)
    last = 0 // so that new entries are added there
  }

  function arrived(event: PopStateEvent): void {
    // Popups would close by themselves as well, all that stand open at once.
    event.stopImmediatePropagation()
    // The person's back has called the restart off. Until this event is over the browser may drop the next one, too.
    if (isRestarting) return void setTimeout(restartApp)
    if (location.hash) takeOverLink()

    const steps = position - depthHere()
    position = depthHere()
    // On its way to the beginning it ends early where a web page has left entries of its own.
    const isPersonsBack = steps > 0 && position !== destination && destination !== 0
    clearTimeout(arrivalTimer)
    destination = undefined
    /** By the browser's own gesture. */
    const hasSlidOut = Boolean(event.hasUAVisualTransition)
    if (isPersonsBack) pressBack(steps, !hasSlidOut)
    settle(false)
  }

  /** A launch link that was typed into the address has added an entry of its own, which is no page. */
  function takeOverLink(): void {
    last = position + 1
    history.replaceState({ depth: last } satisfies Entry, '', location.pathname + location.search)
  }

  function pressBack(times: number, slideOut: boolean): void {
    if (backsInApp()) goBack(times, 'person', slideOut)
    else history.go(-1 - position) // leaves the app
  }

  addEventListener('popstate', arrived, { capture: true })
  addEventListener('click', tapped, { capture: true })
  watch(backsInApp, () => settle(), { immediate: true })
}
