import { nextTick, watch, type Ref } from 'vue'
import { focusInto, focusOn, lastPressed } from '../focus'
import { tell } from '../overlays'
import type { Page } from './page'
import { screen } from './stack'

/**
 * People who hear the screen read out, or use keys, are on the page that opens, and after it back where they had left the
 * one before.
 */
export function usePageFocus(frame: Ref<HTMLElement | undefined>, page: Page): void {
  let left: HTMLElement | null = null
  let isNamed = false

  async function enter(): Promise<void> {
    await Promise.resolve() // only then is it known that something has to be drawn
    await nextTick()
    if (screen.top.value !== page || !frame.value) return
    if (!frame.value.contains(left) || !focusOn(left)) focusInto(frame.value)
    isNamed = true
  }

  watch(
    () => screen.top.value === page,
    isOnTop => {
      if (isOnTop) void enter()
      else left = lastPressed()
    },
    { immediate: true, flush: 'sync' },
  )
  // The name of what is shown may come later than its page.
  watch(page.title, title => isNamed && page.seen && tell(title))
}
