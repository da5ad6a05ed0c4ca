import { questionsPage } from '@/areas/older-practice'
import { page, type AreaPages } from '@/ui/areaPages'
import type { kinds } from './kinds'

const questions = questionsPage(async () => (await import('./kinds')).kinds)

export const pages: AreaPages = {
  'pages1/modeltest/modeltest': page(() => import('./lists/MonthlyExamsPage.vue')),
  'pages1/simulation/simulation': page(() => import('./lists/PapersPage.vue')),
  'pages/exam/month': page(() => import('./lists/OlderPapersPage.vue')),

  'pages1/simulation/examine': page(() => import('./entry/EntryPage.vue')),
  'pages1/simulation/exam_login': page(() => import('./entry/TicketPage.vue')),
  'pages1/simulation/exam_ready': page(() => import('./entry/CandidateCardPage.vue')),

  'pages1/simulation/exam_detail': page(() => import('./exam/ExamPage.vue')),
  'pages1/simulation/examine_result': page(() => import('./results/ExamResultPage.vue')),
  'pages1/simulation/practice_result': page(() => import('./results/PracticeResultPage.vue')),

  ...({
    'pages1/simulation/errAgin': questions,
    'pages1/simulation/analysis': questions,
    'pages1/simulation/practice': questions,
  } satisfies Record<keyof typeof kinds, unknown>),

  'pages1/web_view/machineSimulation_webview': page(() => import('./site/SitePage.vue')),

  'pages/exam/month_open': page(() => import('./oldest/OldestPaperPage.vue')),
  'pages/exam/exam': page(() => import('./oldest/OldestExamPage.vue')),
  'pages/exam/exam_result': page(() => import('./oldest/OldestResultPage.vue')),
}
