import { h } from 'vue'
import type { PageContent, Route, TabItem } from '@/phone/pages'
import { page } from '@/ui/areaPages'
import LoadingPage from '@/ui/LoadingPage.vue'
import { shellPages } from './shell/pages'

const emptyPage = page(() => import('./EmptyPage.vue'))

/** What the areas have grows with them: it comes while the first screen is already there. */
export const loadAreas = () => import('./areaPages')

export async function contentOf(route: Route): Promise<PageContent> {
  const source = shellPages[route] ?? (await loadAreas()).areaPages[route] ?? emptyPage
  return source(route)
}

/** Says the same as a page whose data is on its way, in the same place. */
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
