import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages/tabbar/index': page(() => import('./main/HomePage.vue')),
  'pages/index/index': page(() => import('./older/OlderHomePage.vue')),
  'pages/tabbar/study': page(() => import('./course/CoursePage.vue')),
  'pages/tabbar/study1': page(() => import('./study/StudyPage.vue')),
  'pages/study/study': page(() => import('./study/StudyPage.vue'), { older: true }),
  'pages/tabbar/information': page(() => import('./news/NewsPage.vue')),
  'pages/tabbar/exchange': page(() => import('./news/NewsPage.vue')),
}
