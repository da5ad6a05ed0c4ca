import { api } from '@/request'
import { page, rowPage, type AreaPages } from '@/ui/areaPages'
import { books, type Book } from './books'
import type { single } from './questions/kinds'

const cardPage = () => import('./cards/CardPage.vue')
const resultPage = () => import('./results/ResultPage.vue')
/** One page for practice, exams, their analysis and memorising: the table tells them apart. */
const questionsPage = rowPage(
  () => import('./questions/QuestionsPage.vue'),
  'kind',
  async () => (await import('./questions/kinds')).kinds,
)

/** The card that leads to a book's questions, the pages that show them, and the results of answering them. */
function pagesOf([name, book]: [string, Book]): AreaPages {
  const { card, practice, exam, memorise, analysis, byYear } = book
  return {
    [card.route]: page(cardPage, { book }),
    [practice.route]: questionsPage,
    [exam.route]: questionsPage,
    [memorise.route]: questionsPage,
    [analysis.route]: questionsPage,
    [practice.result.route]: page(resultPage, {
      kind: `${name}Practice`,
      from: practice.result.from,
      byYear,
    }),
    [exam.result.route]: page(resultPage, { kind: `${name}Exam`, from: exam.result.from, byYear }),
  }
}

export const pages: AreaPages = {
  ...Object.assign({}, ...Object.entries<Book>(books).map(pagesOf)),
  ...({
    'pages3/wrongQuestionRedo/wrongQuestionRedo': questionsPage,
    'pages3/everyBasic/everyBasic': questionsPage,
    'pages3/everyBasicAnalyze/everyBasicAnalyze': questionsPage,
  } satisfies Record<keyof typeof single, unknown>),
  'pages3/examinationResult/everyBasicResult': page(resultPage, { kind: 'daily', from: api.thirdEveryFruit }),

  'pages3/jacket/jacket': page(() => import('./folder/FolderPage.vue')),
  'pages3/note/note': page(() => import('./folder/NotesPage.vue')),
  'pages3/topicCollection/topicCollection': page(() => import('./folder/CollectionsPage.vue')),
  'pages3/pictureQuestion/pictureQuestion': page(() => import('./folder/PictureQuestionPage.vue')),
}
