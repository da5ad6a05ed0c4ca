import { api } from '@/request'
import { page, rowPage, type AreaPages } from '@/ui/areaPages'
import { books, type Book } from './books'
import type { single } from './player/players'

const cardPage = () => import('./cards/CardPage.vue')
const resultPage = () => import('./results/ResultPage.vue')
/** Whoever practises, sits an exam, memorises or looks one over is on the same page: the table tells which. */
const playerPage = rowPage(
  () => import('./player/PlayerPage.vue'),
  'player',
  async () => (await import('./player/players')).players,
)

/** The card that leads to a book's questions, the pages that show them, and the results of answering them. */
function pagesOf([name, book]: [string, Book]): AreaPages {
  const { card, practice, exam, memorise, analysis, byYear } = book
  return {
    [card.route]: page(cardPage, { book }),
    [practice.route]: playerPage,
    [exam.route]: playerPage,
    [memorise.route]: playerPage,
    [analysis.route]: playerPage,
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
    'pages3/wrongQuestionRedo/wrongQuestionRedo': playerPage,
    'pages3/everyBasic/everyBasic': playerPage,
    'pages3/everyBasicAnalyze/everyBasicAnalyze': playerPage,
  } satisfies Record<keyof typeof single, unknown>),
  'pages3/examinationResult/everyBasicResult': page(resultPage, { kind: 'daily', from: api.thirdEveryFruit }),

  'pages3/jacket/jacket': page(() => import('./folder/FolderPage.vue')),
  'pages3/note/note': page(() => import('./folder/NotesPage.vue')),
  'pages3/topicCollection/topicCollection': page(() => import('./folder/CollectionsPage.vue')),
  'pages3/pictureQuestion/pictureQuestion': page(() => import('./folder/PictureQuestionPage.vue')),
}
