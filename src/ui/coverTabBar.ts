import { watch } from 'vue'
import { tabBar, usePage } from '@/phone/pages'

/** Hides the tab bar while `covers` is true and the page is shown, for popups that cover the whole screen. */
export function useCoverTabBar(covers: () => boolean): void {
  const page = usePage()
  watch(
    () => page.style.tab && page.seen && covers(),
    (covered, _, onCleanup) => {
      if (!covered) return
      const before = tabBar.hidden
      tabBar.hidden = true
      onCleanup(() => (tabBar.hidden = before))
    },
    { immediate: true },
  )
}
