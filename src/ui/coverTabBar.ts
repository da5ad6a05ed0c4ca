import { watch } from 'vue'
import { tabBar, usePage } from '@/phone/pages'

/** What lies over everything on a tab page takes the tab bar away, as long as the page can be seen. */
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
