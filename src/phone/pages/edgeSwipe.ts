import { onMounted, type Ref } from 'vue'
import type { Page } from './page'
import { goBack, screen } from './stack'

/** Browsers on iPhones have the gesture themselves: ours would close a second page. Only they know this style. */
const isBrowsersOwn = CSS.supports('-webkit-touch-callout', 'none')

/** The phone's back gesture: a swipe from the left edge closes the page. Overlay pages do without it. */
export function useEdgeSwipe(frame: Ref<HTMLElement | undefined>, page: Page): void {
  if (isBrowsersOwn || page.style.quit || page.style.background) return
  let from: Touch | undefined

  onMounted(() => {
    const element = frame.value!
    element.addEventListener(
      'touchstart',
      event => (from = event.touches[0]!.clientX < 20 ? event.touches[0] : undefined),
      { passive: true },
    )
    element.addEventListener('touchend', event => {
      const to = event.changedTouches[0]!
      const swiped = from && to.clientX - from.clientX > 80 && Math.abs(to.clientY - from.clientY) < 60
      from = undefined
      if (swiped && page.swipeBack && screen.top.value === page) goBack(1, 'person')
    })
  })
}
