import type { QuestionType } from '@/areas/question'
import type { Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import type { Section } from '../answerCache'
import { books, type Book } from '../books'
import type { CardFilters } from '../filterCache'
import { chapterOf, dailyResult, dailySet, examOf, type Load } from './requests'

/** A button at the foot of the page. */
export type Tool = '交卷' | '消错' | '纠错' | '笔记' | '收藏'

/** A page that shows questions one by one. They all are the same component, PlayerPage; this tells them apart. */
export interface Player extends Pick<Book, 'choicesOnly' | 'byYear'> {
  /**
   * practice: a confirmed answer is judged and explained. exam: answers are recorded in silence, against the clock.
   * memorise and analysis: everything is shown and nothing can be answered.
   */
  form: 'practice' | 'exam' | 'memorise' | 'analysis'
  load: Load
  /** Where the answers wait on this phone. */
  section: Section
  /** The card that opens the page: its filters hold here too, and its sheet says which questions are shown. */
  card?: CardFilters
  tools: Tool[]

  submit?: Endpoint
  result?: Route
  /** After a submit the home tab counts again. */
  isCounted?: boolean
  /** Earlier answers are neither put back nor cleared by a submit. */
  startsAfresh?: boolean
  /** What is said when an answer is confirmed and none is chosen. */
  reminders?: Partial<Record<QuestionType, string>>
  /** What is said when the service has no question. */
  emptyText?: string

  /** A question that is taken out of its book loses its answer in this section as well. */
  forgetsIn?: Section

  /** What may change here without making the cards load again. */
  quiet?: 'collect' | 'grasp' | 'shortAnswer'
  /** Comments are asked for again each time their question comes into view, not only when it was far away. */
  renewsComments?: boolean
  withoutLabels?: boolean
  /** A right answer is shown without its heading. */
  isBrief?: boolean
  hasGuide?: boolean
}

const chooseFirst = { 1: '请选择答案', 2: '请选择答案' }
const chooseBeforeSubmit = { 2: '请先选择答案再提交！' }

/** The four pages of a book. */
function playersOf(book: Book): Partial<Record<Route, Player>> {
  const { practice, exam, memorise, analysis, isPersonal, isRemovable } = book
  const { filters: card, choicesOnly, byYear } = book
  const common = { card, choicesOnly, byYear }
  const remove: Tool[] = isRemovable ? ['消错'] : []
  return {
    [practice.route]: {
      ...common,
      form: 'practice',
      load: chapterOf(book, 1),
      section: practice.section,
      tools: ['交卷', ...remove, '纠错', '笔记', '收藏'],
      submit: practice.submit,
      result: practice.result.route,
      isCounted: !isPersonal,
      reminders: chooseFirst,
      emptyText: isPersonal ? '暂无错题' : undefined,
      quiet: practice.quiet,
      hasGuide: !isPersonal,
    },
    [exam.route]: {
      ...common,
      form: 'exam',
      load: chapterOf(book, 2),
      section: exam.section,
      tools: ['交卷', '纠错', '收藏'],
      submit: exam.submit,
      result: exam.result.route,
      isCounted: !isPersonal,
      reminders: chooseBeforeSubmit,
      quiet: exam.quiet,
    },
    [memorise.route]: {
      ...common,
      form: 'memorise',
      load: chapterOf(book, 3),
      section: practice.section,
      tools: ['纠错', '笔记', '收藏'],
      quiet: memorise.quiet,
      renewsComments: memorise.renewsComments,
    },
    [analysis.route]: {
      ...common,
      form: 'analysis',
      load: examOf(book),
      section: exam.section,
      tools: [...remove, '纠错', '笔记', '收藏'],
      forgetsIn: practice.section,
    },
  }
}

const { chapter } = books

/** Pages without a card of their own. */
const otherPlayers: Partial<Record<Route, Player>> = {
  /** The whole chapter once more, whatever its card is set to. */
  'pages3/wrongQuestionRedo/wrongQuestionRedo': {
    form: 'practice',
    load: query => chapterOf(chapter, 1)(query, { grasp: 0, collect: 0 }),
    section: 'practice',
    tools: ['交卷', '纠错', '笔记', '收藏'],
    submit: chapter.practice.submit,
    result: chapter.practice.result.route,
    reminders: chooseBeforeSubmit,
    choicesOnly: true,
    isBrief: true,
  },
  'pages3/everyBasic/everyBasic': {
    form: 'exam',
    load: dailySet,
    section: 'examination',
    tools: ['交卷'],
    submit: api.thirdEverySubmitAction,
    result: 'pages3/examinationResult/everyBasicResult',
    startsAfresh: true,
    reminders: chooseBeforeSubmit,
    choicesOnly: true,
    withoutLabels: true,
  },
  'pages3/everyBasicAnalyze/everyBasicAnalyze': {
    form: 'analysis',
    load: dailyResult,
    section: 'examination',
    tools: [],
    choicesOnly: true,
  },
}

/** All of them: four for each book, and three more. */
export const players: Partial<Record<Route, Player>> = Object.assign(
  {},
  otherPlayers,
  ...Object.values<Book>(books).map(playersOf),
)
