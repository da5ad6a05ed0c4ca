import { page, type AreaPages } from '@/ui/areaPages'
import { older, oldest } from './books/shelves'
import { bookPlayers, review } from './player/book/books'
import { playerPage } from './player/playerPage'
import { players, practice } from './player/players'

const chapterListPage = () => import('./lists/ChapterListPage.vue')
const booksPage = () => import('./books/BooksPage.vue')
const bookPage = () => import('./player/book/BookPage.vue')

export const pages: AreaPages = {
  'pages1/topic_list/topic_list': page(chapterListPage),
  'pages1/topic_list/topic_list2': page(chapterListPage, { isNested: true }),
  'pages1/topic_list/unfold_list': page(() => import('./lists/ChapterTreePage.vue')),
  'pages1/web_view/englishExam': page(() => import('./EnglishExamPage.vue')),

  // Whoever sits an exam, looks one over, trains or recites is on the same page: the table tells which.
  ...Object.fromEntries(Object.entries(players).map(([route, player]) => [route, playerPage(player)])),
  'pages1/topic_list/practice': page(() => import('./player/practice/PracticePage.vue'), {
    player: practice,
  }),

  ...Object.fromEntries(
    Object.entries(bookPlayers).map(([route, player]) => [route, page(bookPage, { player })]),
  ),
  'pages/notes/test_list/test_list': page(() => import('./player/book/ReviewPage.vue'), { player: review }),
  'pages1/video_list/test': page(() => import('./player/quiz/QuizPage.vue')),

  'pages1/topic_list/practice_result': page(() => import('./results/PracticeResultPage.vue')),
  'pages1/topic_list/exam_result': page(() => import('./results/ExamResultPage.vue')),

  'pages1/errQuestion/errQuestion': page(booksPage, { shelf: older }),
  'pages/notes/notes': page(booksPage, { shelf: oldest }),
}
