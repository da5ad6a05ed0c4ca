import { page, type AreaPages } from '@/ui/areaPages'

const text = (of: 'notice' | 'agreement') => page(() => import('./texts/TextPage.vue'), { of })
const contracts = (of: 'staff' | 'student' | 'found') =>
  page(() => import('./contracts/ContractsPage.vue'), { of })

export const pages: AreaPages = {
  'pages2/complaint/complaint': page(() => import('./complaints/ComplaintPage.vue')),
  'pages2/complaint/detail': page(() => import('./complaints/ComplaintDetailPage.vue')),
  'pages2/complaint/detail1': page(() => import('./complaints/FeedbackDetailPage.vue')),

  'pages2/notice/notice': page(() => import('./texts/NoticesPage.vue')),
  'pages2/noticeDetail/noticeDetail': text('notice'),
  'pages2/UserAgreement/UserAgreement': text('agreement'),
  'pages2/informationDetail/informationDetail': page(() => import('./texts/NewsArticlePage.vue')),

  'pages2/contract/login': page(() => import('./contracts/EntryPage.vue')),
  'pages2/contract/staff': page(() => import('./contracts/StaffPage.vue')),
  'pages2/contract/student': page(() => import('./contracts/StudentPage.vue')),
  'pages2/contract/staff_list': contracts('staff'),
  'pages2/contract/student_list': contracts('student'),
  'pages2/contract/contract_serch_staff': contracts('found'),

  'pages2/addQuestion/addQuestion': page(() => import('./questions/AskPage.vue')),
  'pages2/addQuestion/questionDetail': page(() => import('./questions/QuestionPage.vue')),
  'pages2/addQuestion/myQuestion': page(() => import('./questions/MyQuestionsPage.vue')),

  'pages3/customerService/customerService': page(() => import('./help/HelpPage.vue')),
  'pages3/searchProblems/searchProblems': page(() => import('./help/SearchPage.vue')),
  'pages3/problemDetail/problemDetail': page(() => import('./help/ProblemPage.vue')),
}
