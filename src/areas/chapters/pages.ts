import { page, type AreaPages } from '@/ui/areaPages'
import { older, oldest } from './books/shelves'

const chapterListPage = () => import('./lists/ChapterListPage.vue')
const booksPage = () => import('./books/BooksPage.vue')

export const pages: AreaPages = {
  'pages1/topic_list/topic_list': page(chapterListPage),
  'pages1/topic_list/topic_list2': page(chapterListPage, { isNested: true }),
  'pages1/topic_list/unfold_list': page(() => import('./lists/ChapterTreePage.vue')),
  'pages1/web_view/englishExam': page(() => import('./EnglishExamPage.vue')),

  'pages1/topic_list/practice_result': page(() => import('./results/PracticeResultPage.vue')),
  'pages1/topic_list/exam_result': page(() => import('./results/ExamResultPage.vue')),

  'pages1/errQuestion/errQuestion': page(booksPage, { shelf: older }),
  'pages/notes/notes': page(booksPage, { shelf: oldest }),
}
