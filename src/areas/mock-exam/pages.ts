import { playerPage } from '@/areas/chapters'
import { page, type AreaPages } from '@/ui/areaPages'
import type { players } from './players'

const player = playerPage(async () => (await import('./players')).players)

export const pages: AreaPages = {
  'pages1/modeltest/modeltest': page(() => import('./lists/MonthlyExamsPage.vue')),
  'pages1/simulation/simulation': page(() => import('./lists/SubjectsPage.vue')),
  'pages/exam/month': page(() => import('./lists/OlderSubjectsPage.vue')),

  'pages1/simulation/examine': page(() => import('./entry/EntryPage.vue')),
  'pages1/simulation/exam_login': page(() => import('./entry/TicketPage.vue')),
  'pages1/simulation/exam_ready': page(() => import('./entry/CandidateCardPage.vue')),

  'pages1/simulation/exam_detail': page(() => import('./exam/ExamPage.vue')),
  'pages1/simulation/examine_result': page(() => import('./results/ExamResultPage.vue')),
  'pages1/simulation/practice_result': page(() => import('./results/PracticeResultPage.vue')),

  ...({
    'pages1/simulation/errAgin': player,
    'pages1/simulation/analysis': player,
    'pages1/simulation/practice': player,
  } satisfies Record<keyof typeof players, unknown>),

  'pages1/web_view/machineSimulation_webview': page(() => import('./site/SitePage.vue')),

  'pages/exam/month_open': page(() => import('./oldest/PaperPage.vue')),
  'pages/exam/exam': page(() => import('./oldest/ExamPage.vue')),
  'pages/exam/exam_result': page(() => import('./oldest/ResultPage.vue')),
}
