import { api } from '@/request'
import { page, type AreaPages } from '@/ui/areaPages'
import { books, type Book } from './books'
import { players } from './player/players'

const cardPage = () => import('./cards/CardPage.vue')
const playerPage = () => import('./player/PlayerPage.vue')
const resultPage = () => import('./results/ResultPage.vue')

/** The card that leads to a book's questions, and the results that answering them leads to. */
function pagesAround([name, book]: [string, Book]): AreaPages {
  const { card, practice, exam, byYear } = book
  return {
    [card.route]: page(cardPage, { book }),
    [practice.result.route]: page(resultPage, {
      kind: `${name}Practice`,
      from: practice.result.from,
      byYear,
    }),
    [exam.result.route]: page(resultPage, { kind: `${name}Exam`, from: exam.result.from, byYear }),
  }
}

export const pages: AreaPages = {
  // Whoever practises, sits an exam, memorises or looks one over is on the same page: the table tells which.
  ...Object.fromEntries(
    Object.entries(players).map(([route, player]) => [route, page(playerPage, { player })]),
  ),
  ...Object.assign({}, ...Object.entries<Book>(books).map(pagesAround)),
  'pages3/examinationResult/everyBasicResult': page(resultPage, { kind: 'daily', from: api.thirdEveryFruit }),

  'pages3/jacket/jacket': page(() => import('./folder/FolderPage.vue')),
  'pages3/note/note': page(() => import('./folder/NotesPage.vue')),
  'pages3/topicCollection/topicCollection': page(() => import('./folder/CollectionsPage.vue')),
  'pages3/pictureQuestion/pictureQuestion': page(() => import('./folder/PictureQuestionPage.vue')),
}
