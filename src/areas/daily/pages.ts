import { page, type AreaPages } from '@/ui/areaPages'

const searchPage = () => import('./search/SearchPage.vue')
const setPage = () => import('./set/DailySetPage.vue')

export const pages: AreaPages = {
  'pages1/aDailyPractice/aDailyPractice': page(setPage, { skin: 'plain' }),
  'pages1/beizhu': page(setPage, { skin: 'grey' }),
  'pages1/aDailyPractice/result': page(() => import('./set/DailyResultPage.vue')),
  'pages1/aDailyPractice/analysis': page(() => import('./set/DailyReviewPage.vue')),

  'pages/clock/clock': page(() => import('./checkIn/CheckInPage.vue')),
  'pages1/studyPlan/studyPlan': page(() => import('./plan/PlanPage.vue')),
  'pages1/studyPlan/studyInfo': page(() => import('./settings/IntakePage.vue')),
  'pages1/aDailyPractice/plan': page(() => import('./settings/DailySettingsPage.vue')),

  'pages1/searchTopic/searchTopic': page(searchPage, { kinds: ['questions', 'knowledge'], badges: 'tinted' }),
  'pages3/searchTopic/searchTopic': page(searchPage, { kinds: ['questions'], badges: 'blue' }),
  'pages1/searchTopic/knowledge': page(() => import('./search/KnowledgePage.vue')),

  'pages/group/group': page(() => import('./group/StudyGroupPage.vue')),

  'pages1/free/free': page(() => import('./free/FreeZonePage.vue')),
  'pages1/free/more': page(() => import('./free/FreeCoursePage.vue')),
  'pages1/free/freeNav': page(() => import('./free/TeacherPage.vue')),
  'pages1/free/testSite': page(() => import('./free/MaterialPage.vue')),
}
