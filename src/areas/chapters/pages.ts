import { page, rowPage, type AreaPages } from '@/ui/areaPages'
import type { bookPlayers } from './player/book/books'
import { playerPage } from './player/playerPage'
import type { players } from './player/players'

const chapterListPage = () => import('./lists/ChapterListPage.vue')
const booksPage = rowPage(
  () => import('./books/BooksPage.vue'),
  'shelf',
  async () => (await import('./books/shelves')).shelves,
)
/** Whoever sits an exam, looks one over, trains or recites is on the same page: the table tells which. */
const player = playerPage(async () => (await import('./player/players')).players)
const bookPage = rowPage(
  () => import('./player/book/BookPage.vue'),
  'player',
  async () => (await import('./player/book/books')).bookPlayers,
)

export const pages: AreaPages = {
  'pages1/topic_list/topic_list': page(chapterListPage),
  'pages1/topic_list/topic_list2': page(chapterListPage, { isNested: true }),
  'pages1/topic_list/unfold_list': page(() => import('./lists/ChapterTreePage.vue')),
  'pages1/web_view/englishExam': page(() => import('./EnglishExamPage.vue')),

  'pages1/topic_list/practice': page(() => import('./player/practice/PracticePage.vue')),
  ...({
    'pages1/topic_list/examination': player,
    'pages1/topic_list/analysis': player,
    'pages1/topic_list/errAgain': player,
    'pages1/topic_list/intensiveTraining': player,
    'pages1/similar_exams/similar_exams': player,
    'pages2/recitationQuestion/recitationQuestion': player,
  } satisfies Record<keyof typeof players, unknown>),
  ...({
    'pages1/errQuestion/errRedo': bookPage,
    'pages1/errQuestion/lookErr': bookPage,
  } satisfies Record<keyof typeof bookPlayers, unknown>),
  'pages/notes/test_list/test_list': page(() => import('./player/book/ReviewPage.vue')),
  'pages1/video_list/test': page(() => import('./player/quiz/QuizPage.vue')),

  'pages1/topic_list/practice_result': page(() => import('./results/PracticeResultPage.vue')),
  'pages1/topic_list/exam_result': page(() => import('./results/ExamResultPage.vue')),

  'pages1/errQuestion/errQuestion': booksPage,
  'pages/notes/notes': booksPage,
}
