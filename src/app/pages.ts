import { h } from 'vue'
import type { PageContent, Route, TabItem } from '@/phone/pages'
import { page } from '@/ui/areaPages'
import LoadingPage from '@/ui/LoadingPage.vue'
import { shellPages } from './shell/pages'

const emptyPage = page(() => import('./EmptyPage.vue'))

/** The table of all areas' pages isn't needed for the first screen, so it is loaded afterwards. */
export const loadAreas = () => import('./areaPages')

export async function contentOf(route: Route): Promise<PageContent> {
  const source = shellPages[route] ?? (await loadAreas()).areaPages[route] ?? emptyPage
  return source(route)
}

/** Shown while the code of a page is loading. It looks like a page that is loading its data, so that nothing jumps. */
export const waiting = () => h(LoadingPage, { loading: true, inline: true, style: { minHeight: '100%' } })

export const tabs: TabItem[] = [
  ['pages/tabbar/index', '首页', 'index'] as const,
  ['pages/tabbar/study', '课程', 'study'] as const,
  ['pages/tabbar/study1', '学习', 'jl'] as const,
  ['pages/tabbar/mine', '我的', 'my'] as const,
].map(([route, text, picture]) => ({
  route,
  text,
  icon: `/static/tabbar/${picture}.png`,
  selectedIcon: `/static/tabbar/${picture}-on.png`,
}))
