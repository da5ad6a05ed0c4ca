import type { Route } from '@/phone/pages'
import { api } from '@/request'
import { page, type AreaPages } from '@/ui/areaPages'
import { books, type Book } from './books'
import { otherPlayers, playersOf, type Player } from './player/players'

const cardPage = () => import('./cards/CardPage.vue')
const resultPage = () => import('./results/ResultPage.vue')
const playerPage = () => import('./player/PlayerPage.vue')

function playerPages(players: Partial<Record<Route, Player>>): AreaPages {
  return Object.fromEntries(
    Object.entries(players).map(([route, player]) => [route, page(playerPage, { player })]),
  )
}

/** Every book has the same pages. */
function pagesOf(book: Book): AreaPages {
  const { card, practice, exam, isPersonal, byYear } = book
  const [practiceKind, examKind] = isPersonal
    ? ['bookPractice', 'bookExam']
    : ['chapterPractice', 'chapterExam']
  return {
    [card.route]: page(cardPage, { book }),
    ...playerPages(playersOf(book)),
    [practice.result.route]: page(resultPage, { kind: practiceKind, from: practice.result.from, byYear }),
    [exam.result.route]: page(resultPage, { kind: examKind, from: exam.result.from, byYear }),
  }
}

export const pages: AreaPages = {
  ...Object.assign({}, ...Object.values(books).map(pagesOf)),
  ...playerPages(otherPlayers),
  'pages3/examinationResult/everyBasicResult': page(resultPage, { kind: 'daily', from: api.everyFruit }),

  'pages3/jacket/jacket': page(() => import('./folder/FolderPage.vue')),
  'pages3/note/note': page(() => import('./folder/NotesPage.vue')),
  'pages3/topicCollection/topicCollection': page(() => import('./folder/CollectionsPage.vue')),
  'pages3/pictureQuestion/pictureQuestion': page(() => import('./folder/PictureQuestionPage.vue')),
}
