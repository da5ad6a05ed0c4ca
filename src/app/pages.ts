import type { PageContent, Route, TabItem } from '@/phone/pages'
import { page, type AreaPages } from '@/ui/areaPages'
import { shellPages } from './shell/pages'

/** The pages that the areas have built; each area lists its own in `pages.ts`. */
const areas = import.meta.glob<AreaPages>('../areas/*/pages.ts', { eager: true, import: 'pages' })
const built: AreaPages = Object.assign({}, shellPages, ...Object.values(areas))

const emptyPage = page(() => import('./EmptyPage.vue'))

export function contentOf(route: Route): Promise<PageContent> {
  return (built[route] ?? emptyPage)(route)
}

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
