import { page, rowPage, type AreaPages } from '@/ui/areaPages'
import type { bookKinds } from './questions/book/books'
import { questionsPage } from './questions/questionsPage'
import type { kinds } from './questions/kinds'

const chapterListPage = () => import('./lists/ChapterListPage.vue')
const booksPage = rowPage(
  () => import('./books/BooksPage.vue'),
  'shelf',
  async () => (await import('./books/shelves')).shelves,
)
/** One page for exams, their analysis, trainings and recitation: the table tells them apart. */
const questions = questionsPage(async () => (await import('./questions/kinds')).kinds)
const bookPage = rowPage(
  () => import('./questions/book/BookPage.vue'),
  'kind',
  async () => (await import('./questions/book/books')).bookKinds,
)

export const pages: AreaPages = {
  'pages1/topic_list/topic_list': page(chapterListPage),
  'pages1/topic_list/topic_list2': page(chapterListPage, { isNested: true }),
  'pages1/topic_list/unfold_list': page(() => import('./lists/ChapterTreePage.vue')),
  'pages1/web_view/englishExam': page(() => import('./EnglishExamPage.vue')),

  'pages1/topic_list/practice': page(() => import('./questions/practice/PracticePage.vue')),
  ...({
    'pages1/topic_list/examination': questions,
    'pages1/topic_list/analysis': questions,
    'pages1/topic_list/errAgain': questions,
    'pages1/topic_list/intensiveTraining': questions,
    'pages1/similar_exams/similar_exams': questions,
    'pages2/recitationQuestion/recitationQuestion': questions,
  } satisfies Record<keyof typeof kinds, unknown>),
  ...({
    'pages1/errQuestion/errRedo': bookPage,
    'pages1/errQuestion/lookErr': bookPage,
  } satisfies Record<keyof typeof bookKinds, unknown>),
  'pages/notes/test_list/test_list': page(() => import('./questions/book/OldestBookPage.vue')),
  'pages1/video_list/test': page(() => import('./questions/quiz/QuizPage.vue')),

  'pages1/topic_list/practice_result': page(() => import('./results/PracticeResultPage.vue')),
  'pages1/topic_list/exam_result': page(() => import('./results/ExamResultPage.vue')),

  'pages1/errQuestion/errQuestion': booksPage,
  'pages/notes/notes': booksPage,
}
