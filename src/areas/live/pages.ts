import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages2/liveList/liveList': page(() => import('./list/LiveListPage.vue')),
  'pages2/liveList/backPlay': page(() => import('./ReplayPage.vue')),
}
