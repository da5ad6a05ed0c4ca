import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages2/complaint/complaint': page(() => import('./complaints/ComplaintPage.vue')),
  'pages2/complaint/detail': page(() => import('./complaints/ComplaintDetailPage.vue')),
  'pages2/complaint/detail1': page(() => import('./complaints/FeedbackPage.vue')),
}
