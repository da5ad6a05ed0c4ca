import { ref, type Ref } from 'vue'
import { usePage } from '@/phone/pages'

/** While the summary changes its height, the page scrolls by itself: these scrolls don't fold it. */
const unfoldingMs = 500

/**
 * Whether the summary above the tabs shows. Each load shows it on the first tab and folds it on the others; scrolling
 * down folds it. From then on only a tap shows it again: coming back to the middle of a text, people go on reading.
 */
export function useFolding(tab: Readonly<Ref<number>>, { foldsOnScroll = true } = {}) {
  const page = usePage()
  const shown = ref(false)
  let watches = false
  let top = 0
  let callOff = () => {}

  function rest(): void {
    callOff()
    watches = false
    callOff = page.later(unfoldingMs, () => (watches = foldsOnScroll))
  }

  page.onScroll(now => {
    if (watches) {
      rest()
      if (now > top) shown.value = false
    }
    top = now
  })

  return {
    shown,
    /** The page was loaded. */
    settle(): void {
      page.later(200, () => {
        rest()
        shown.value = tab.value === 0 && (shown.value || top === 0)
      })
    },
    toggle(): void {
      rest()
      shown.value = !shown.value
    },
  }
}
