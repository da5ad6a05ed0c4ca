import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages3/courseScheduleDetail/courseScheduleDetail': page(() => import('./detail/CourseDetailPage.vue')),
  'pages3/courseScheduleDetail/courseQuestionDetail': page(() => import('./detail/BankDetailPage.vue')),
  'pages3/courseDetail/courseDetail': page(() => import('./detail/ClassDetailPage.vue')),
}
