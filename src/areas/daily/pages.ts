import { page, type AreaPages } from '@/ui/areaPages'

const setPage = () => import('./set/SetPage.vue')

export const pages: AreaPages = {
  'pages1/aDailyPractice/aDailyPractice': page(setPage, { skin: 'plain' }),
  'pages1/beizhu': page(setPage, { skin: 'grey' }),
  'pages1/aDailyPractice/result': page(() => import('./set/ResultPage.vue')),
  'pages1/aDailyPractice/analysis': page(() => import('./set/ReviewPage.vue')),

  'pages/clock/clock': page(() => import('./checkIn/CheckInPage.vue')),
  'pages1/studyPlan/studyPlan': page(() => import('./plan/PlanPage.vue')),
  'pages1/studyPlan/studyInfo': page(() => import('./settings/IntakePage.vue')),
  'pages1/aDailyPractice/plan': page(() => import('./settings/SettingsPage.vue')),
}
