import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages1/web_view/fullVideoWebView': page(() => import('./FullScreenPage.vue')),
}
