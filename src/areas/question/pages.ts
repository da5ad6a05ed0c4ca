import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages3/report/report': page(() => import('./talk/ReportPage.vue')),
}
