import { api } from '@/request'
import { page, type AreaPages } from '@/ui/areaPages'
import { books, type Book } from './books'

const cardPage = () => import('./cards/CardPage.vue')
const resultPage = () => import('./results/ResultPage.vue')

/** Every book has the same pages. */
function pagesOf(book: Book): AreaPages {
  const { card, practice, exam, isPersonal, byYear } = book
  const [practiceKind, examKind] = isPersonal
    ? ['bookPractice', 'bookExam']
    : ['chapterPractice', 'chapterExam']
  return {
    [card.route]: page(cardPage, { book }),
    [practice.result.route]: page(resultPage, { kind: practiceKind, from: practice.result.from, byYear }),
    [exam.result.route]: page(resultPage, { kind: examKind, from: exam.result.from, byYear }),
  }
}

export const pages: AreaPages = {
  ...Object.assign({}, ...Object.values(books).map(pagesOf)),
  'pages3/examinationResult/everyBasicResult': page(resultPage, { kind: 'daily', from: api.everyFruit }),
}
