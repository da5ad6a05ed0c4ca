import { ref } from 'vue'
import type { Page } from './page'

/** How far down a page must be pulled before letting go asks it to load again. */
const thresholdPx = 60

/**
 * Popups, other fixed layers and bars at the foot stand over the page: a finger on them does not pull it. Nor does one
 * on a list of its own that is scrolled.
 */
function isOverPage({ target }: Event, { scroller }: Page): boolean {
  for (let at = target as Element | null; at && at !== scroller; at = at.parentElement) {
    const { position, bottom } = getComputedStyle(at)
    if (at.scrollTop > 0 || position === 'fixed' || (position === 'sticky' && bottom !== 'auto')) return true
  }
  return false
}

/** Pulling a page down at its top: with a finger, or with the mouse at a desk. */
export function usePullDown(page: Page) {
  const distance = ref(0)
  if (!page.style.refresh) return { distance, listeners: {} }

  let startedAt: number | undefined

  function start(event: Event, y: number): void {
    if (page.scroller?.scrollTop === 0 && !page.refreshing.value && !isOverPage(event, page)) startedAt = y
  }
  function move(y: number): void {
    if (startedAt === undefined) return
    if (page.scroller!.scrollTop > 0) startedAt = undefined
    distance.value = startedAt === undefined ? 0 : Math.max(0, Math.min(90, (y - startedAt) / 2))
  }
  function end(): void {
    const pulled = distance.value >= thresholdPx
    startedAt = undefined
    distance.value = 0
    if (!pulled) return
    page.refreshing.value = true
    page.emit('pullDownRefresh')
  }

  return {
    distance,
    listeners: {
      touchstartPassive: (event: TouchEvent) => start(event, event.touches[0]!.clientY),
      touchmovePassive: (event: TouchEvent) => move(event.touches[0]!.clientY),
      touchend: end,
      touchcancel: end,
      mousedown: (event: MouseEvent) => event.button === 0 && start(event, event.clientY),
      mousemove: (event: MouseEvent) => (event.buttons & 1 ? move(event.clientY) : (startedAt = undefined)),
      mouseup: end,
    },
  }
}
