import { rules, type AnswerShape, type Rule } from '@/areas/question'
import type { Query, Route } from '@/phone/pages'
import { api } from '@/request'
import type { AnswerSection } from '../answerRecord'
import { books, type Book } from '../books'
import type { CardFilters } from '../filterCache'
import { dailyBasics, lookingOver, memorising, practising, sittingExam, type KeeperOf } from './keepers'
import {
  chapterOf,
  dailyResult,
  dailySet,
  examOf,
  handInExam,
  handInTo,
  type SendWork,
  type Load,
} from './requests'

/** A button at the foot of the page. */
export type Tool = 'submit' | 'takeOut' | 'report' | 'note' | 'collect'

/** A page that shows questions one by one. They all are the same component, QuestionsPage; this tells them apart. */
export interface QuestionsKind extends Pick<Book, 'choicesOnly' | 'byYear'> {
  load: Load
  /** How answers are taken. Without a rule everything is shown, and nothing can be answered. */
  rule?: Rule
  /** Where the answers wait on this phone, and what keeps them there. */
  section: AnswerSection
  keeper?: KeeperOf
  /** The query once the work has begun: whoever has to sign in again goes on, and doesn't begin anew. */
  begun?: Query
  /** Shows the time, which the service is told in minutes. */
  isTimed?: boolean
  /** The card that opens the page: its filters hold here too, and its sheet says which questions are shown. */
  card?: CardFilters
  tools: Tool[]
  /** Answered questions are talked about. */
  isDiscussed?: boolean

  submit?: SendWork
  result?: Route
  /** After a submit the home tab counts again. */
  isCounted?: boolean
  /** What is said when an answer is confirmed and none is chosen. */
  reminders?: Partial<Record<AnswerShape, string>>
  /** What is said when the service has no question. */
  emptyText?: string

  /** A question that is taken out of its book loses its answers in these sections: else they would be handed in. */
  forgetsIn?: readonly AnswerSection[]

  /** A change here that the card doesn't show, so that it needn't load again. */
  quiet?: 'collect' | 'grasp' | 'shortAnswer'
  /** Comments are asked for again each time their question comes into view, not only when it was far away. */
  renewsComments?: boolean
  withoutLabels?: boolean
  /** A short answer that was never written is shown as an empty one. */
  showsBlanks?: boolean
  /** A right answer is shown without its heading. */
  isBrief?: boolean
  hasGuide?: boolean
}

const chooseFirst = { one: '请选择答案', several: '请选择答案', trueOrFalse: '请选择答案' }
const chooseBeforeSubmit = { several: '请先选择答案再提交！' }

/** The four pages of a book. */
function kindsOf(book: Book): Partial<Record<Route, QuestionsKind>> {
  const { practice, exam, memorise, analysis, isPersonal, isRemovable, quiet, renewsComments } = book
  const { filters: card, choicesOnly, byYear } = book
  const common = { card, choicesOnly, byYear }
  const takeOut: Tool[] = isRemovable ? ['takeOut'] : []
  const forgetsIn = [practice.section, exam.section]
  return {
    [practice.route]: {
      ...common,
      load: chapterOf(book, 1),
      rule: rules.confirmFirst,
      section: practice.section,
      keeper: practising(book),
      tools: ['submit', ...takeOut, 'report', 'note', 'collect'],
      forgetsIn,
      isDiscussed: true,
      submit: handInTo(practice.submit),
      result: practice.result.route,
      isCounted: !isPersonal,
      reminders: chooseFirst,
      emptyText: isPersonal ? '暂无错题' : undefined,
      hasGuide: !isPersonal,
    },
    [exam.route]: {
      ...common,
      load: chapterOf(book, 2),
      rule: rules.silent,
      section: exam.section,
      keeper: sittingExam(book),
      isTimed: true,
      tools: ['submit', 'report', 'collect'],
      submit: handInExam(book),
      result: exam.result.route,
      isCounted: !isPersonal,
      reminders: chooseBeforeSubmit,
      quiet: quiet?.exam,
    },
    [memorise.route]: {
      ...common,
      load: chapterOf(book, 3),
      section: practice.section,
      keeper: memorising,
      tools: ['report', 'note', 'collect'],
      isDiscussed: true,
      quiet: quiet?.memorise,
      renewsComments,
    },
    [analysis.route]: {
      ...common,
      load: examOf(book),
      section: exam.section,
      keeper: lookingOver,
      tools: [...takeOut, 'report', 'note', 'collect'],
      isDiscussed: true,
      showsBlanks: true,
      forgetsIn,
    },
  }
}

const { chapter } = books

/** Pages without a card of their own. */
export const single = {
  /** The whole chapter once more, whatever its card is set to. */
  'pages3/wrongQuestionRedo/wrongQuestionRedo': {
    load: query => chapterOf(chapter, 1)(query, { grasp: 0, collect: 0 }),
    rule: rules.confirmFirst,
    section: 'practice',
    keeper: practising(chapter),
    tools: ['submit', 'report', 'note', 'collect'],
    isDiscussed: true,
    submit: handInTo(chapter.practice.submit),
    result: chapter.practice.result.route,
    reminders: chooseBeforeSubmit,
    choicesOnly: true,
    isBrief: true,
  },
  'pages3/everyBasic/everyBasic': {
    load: dailySet,
    rule: rules.silent,
    section: 'examination',
    keeper: dailyBasics,
    begun: { type: '0' },
    isTimed: true,
    tools: ['submit'],
    submit: handInTo(api.thirdEverySubmitAction),
    result: 'pages3/examinationResult/everyBasicResult',
    isCounted: true,
    reminders: chooseBeforeSubmit,
    choicesOnly: true,
    withoutLabels: true,
  },
  'pages3/everyBasicAnalyze/everyBasicAnalyze': {
    load: dailyResult,
    section: 'examination',
    tools: [],
    choicesOnly: true,
  },
} satisfies Partial<Record<Route, QuestionsKind>>

/** Four pages for each book, and three more. */
export const kinds: Partial<Record<Route, QuestionsKind>> = Object.assign(
  {},
  single,
  ...Object.values<Book>(books).map(kindsOf),
)
