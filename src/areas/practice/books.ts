import type { Route } from '@/phone/pages'
import type { Endpoint } from '@/request'
import { figures } from '@/utils/figures'
import type { AnswerSection } from './answerRecord'
import type { CardFilters } from './filterCache'

/** A change on a page that its card doesn't show, so that the card needn't load again. */
type Quiet = 'collect' | 'grasp' | 'shortAnswer'

/** What sets one set of questions apart from the others. */
interface BookRow {
  /** What its card can be filtered by. */
  groups: CardFilters['groups']
  /** The card tells the service the year. */
  cardByYear?: boolean
  /** Every page is opened with a year and says it in its requests. */
  byYear?: boolean
  /** A question can be taken out, by hand or by answering it rightly. */
  isRemovable?: boolean
  /** Short answers are shown, and neither taken nor explained. */
  choicesOnly?: boolean
  quiet?: { exam?: Quiet; memorise?: Quiet }
  /** Comments are asked for again whenever a memorised question comes into view. */
  renewsComments?: boolean
}

/** A page that answers keeps its answers in a section, submits them, and makes room for the result page. */
interface AnsweringPage {
  route: Route
  section: AnswerSection
  submit: Endpoint
  result: { route: Route; from: Endpoint }
}

/**
 * A set of questions that a person works on, chapter by chapter: the chapter itself, or one of the person's books.
 * Its pages differ in nothing but this.
 */
export interface Book extends BookRow {
  filters: CardFilters
  card: { route: Route; from: Endpoint }
  /** Where practice, exam and memorise pages find the questions. */
  from: Endpoint
  practice: AnsweringPage
  exam: AnsweringPage
  /** Shows the answers that the practice page keeps. */
  memorise: { route: Route }
  /** Shows the result of an exam. */
  analysis: { route: Route; from: Endpoint }
  /** One of the person's books, and not a chapter as such. */
  isPersonal: boolean
}

type Place = 'card' | 'practice' | 'practised' | 'exam' | 'examined' | 'memorise' | 'analysis'

interface Names {
  /** The paths of all its endpoints begin with it. */
  service: string
  cache: CardFilters['cache']
  sections: [practice: AnswerSection, exam: AnswerSection]
  routes: Record<Place, Route>
}

function bookOf(row: BookRow, isPersonal: boolean, { service, cache, sections, routes }: Names): Book {
  const at = (path: string): Endpoint => `third/${service}/${path}`
  return {
    ...row,
    isPersonal,
    filters: { cache, groups: row.groups },
    card: { route: routes.card, from: at('index') },
    from: at('exams'),
    practice: {
      route: routes.practice,
      section: sections[0],
      submit: at('practise'),
      result: { route: routes.practised, from: at('practise_fruit') },
    },
    exam: {
      route: routes.exam,
      section: sections[1],
      submit: at('examination'),
      result: { route: routes.examined, from: at('examination_fruit') },
    },
    memorise: { route: routes.memorise },
    analysis: { route: routes.analysis, from: at('parse') },
  }
}

const chapter = bookOf(
  { groups: ['错题', '掌握', '收藏', '模式'], quiet: { exam: 'shortAnswer', memorise: 'grasp' } },
  false,
  {
    service: 'exam',
    cache: 'navCache',
    sections: ['practice', 'examination'],
    routes: {
      card: 'pages3/questionCard/questionCard',
      practice: 'pages3/examDetail/examDetail',
      practised: 'pages3/examinationResult/examinationResult',
      exam: 'pages3/examinationDetail/examinationDetail',
      examined: 'pages3/examinationResult/examination1Result',
      memorise: 'pages3/memorize/memorize',
      analysis: 'pages3/viewAnalysis/viewAnalysis',
    },
  },
)

interface OwnRow extends BookRow {
  name: string
  /** The number in the name of its picture on the home tab. */
  picture: number
  /** What its tab in the folder shows when it is chosen, and else. */
  icons?: readonly [chosen: string, other: string]
  /** What its endpoints call it, where that is another word. */
  service?: string
  /** How much of it there is. */
  count?: (total: number) => string
  /** It has a page of its own in place of a tab in the folder. */
  page?: Route
}

/**
 * The person's own books. What is not said here follows from the word: pages, endpoints, the records on this phone and
 * the figures of the home tab are named by it.
 */
const rows = {
  error: {
    name: '错题',
    picture: 1,
    icons: ['ico1', 'ico4'],
    service: 'wrong',
    count: total => figures`错${total}题`,
    groups: ['掌握', '收藏', '模式', '消错'],
    cardByYear: true,
    byYear: true,
    isRemovable: true,
    choicesOnly: true,
    quiet: { exam: 'collect' },
    renewsComments: true,
  },
  collect: { name: '收藏', picture: 2, icons: ['ico2', 'ico5'], groups: ['错题', '掌握', '模式'] },
  grasp: {
    name: '掌握',
    picture: 3,
    icons: ['ico3', 'ico6'],
    groups: ['错题', '收藏', '模式'],
    quiet: { memorise: 'collect' },
  },
  note: {
    name: '笔记',
    picture: 4,
    count: total => figures`${total}篇`,
    page: 'pages3/note/note',
    groups: ['错题', '掌握', '收藏', '模式'],
    cardByYear: true,
  },
} satisfies Record<string, OwnRow>

export type BookWord = keyof typeof rows

/** One of the person's books, which can be browsed by course and chapter as well. */
export interface OwnBook extends Book, Pick<OwnRow, 'name' | 'picture' | 'icons' | 'page'> {
  word: BookWord
  courses: Endpoint
  chapters: Endpoint
  /** Takes the questions of whole chapters out. */
  remove: Endpoint
  count(total: number): string
}

function ownBook(word: BookWord): OwnBook {
  const {
    name,
    picture,
    icons,
    page,
    service = word,
    count = total => figures`${total}道`,
    ...row
  }: OwnRow = rows[word]
  const folder = `pages3/${word === 'error' ? 'err' : word}Question3` as const
  const book = bookOf(row, true, {
    service,
    cache: `${word}NavCache`,
    sections: [`${word}Practice`, `${word}Examination`],
    routes: {
      card: `pages3/questionCard/${word}QuestionCard`,
      practice: `${folder}/practice`,
      practised: `pages3/examinationResult/${word}PracticeResult`,
      exam: `${folder}/examination`,
      examined: `pages3/examinationResult/${word}ExaminationResult`,
      memorise: `pages3/memorize/${word}Memorize`,
      analysis: `pages3/viewAnalysis/${word}ViewAnalysis`,
    },
  })
  return {
    ...book,
    word,
    name,
    picture,
    icons,
    page,
    count,
    courses: `third/record/${word === 'error' ? 'index' : word}`,
    chapters: `third/record/${service}_chapter`,
    remove: `third/record/del_${word}_record_batch`,
  }
}

/** In the order of their tabs. */
export const ownBooks = (Object.keys(rows) as BookWord[]).map(ownBook)

export const books = {
  chapter,
  ...(Object.fromEntries(ownBooks.map(book => [book.word, book])) as Record<BookWord, OwnBook>),
}

export type BookName = keyof typeof books
