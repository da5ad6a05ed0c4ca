import { page, type AreaPages } from '@/ui/areaPages'

const ebookPage = () => import('./ebook/CataloguePage.vue')
const goodsListPage = () => import('./lists/GoodsListPage.vue')
const searchPage = () => import('./search/SearchPage.vue')

export const pages: AreaPages = {
  'pages3/courseScheduleDetail/courseScheduleDetail': page(() => import('./detail/CourseDetailPage.vue')),
  'pages3/courseScheduleDetail/courseQuestionDetail': page(() => import('./detail/BankDetailPage.vue')),
  'pages3/courseDetail/courseDetail': page(() => import('./detail/ClassDetailPage.vue')),

  'pages3/activityUnlock/activityUnlock': page(() => import('./chapters/ActivityPage.vue')),

  'pages3/teacherDetail/teacherDetail': page(() => import('./teacher/TeacherPage.vue')),

  'pages2/user_exam_courses/user_exam_courses': page(() => import('./classes/OwnClassPage.vue')),

  'pages2/mySearch/mySearch': page(searchPage, { name: 'own' }),
  'pages3/mySearch/mySearch': page(searchPage, { name: 'offered' }),
  'pages2/searchCourse/searchCourse': page(searchPage, { name: 'catalogue' }),

  'pages2/listMore/listMore': page(goodsListPage),
  'pages2/classMore/classMore': page(goodsListPage, { ofClasses: true }),
  'pages2/classDetail/classDetail': page(() => import('./classes/ClassGoodsPage.vue')),
  'pages1/getCourse/getCourse': page(() => import('./claim/ClaimPage.vue')),

  'pages1/books/books': page(ebookPage),
  'pages1/books/books_section': page(ebookPage, { isFolder: true }),
  'pages1/books/books_detail': page(() => import('./ebook/PdfPage.vue')),
  'pages1/books/rich_detail': page(() => import('./ebook/ChapterTextPage.vue')),
}
