import type { Reply } from '@/request'
import type { AnswersById, CachedAnswer, QuestionItem, SentAnswer } from '../types'
import type { Rule } from './rules'

/** What this phone knows of earlier visits. */
export interface Resumed {
  answers: readonly CachedAnswer[]
  /** What an exam has taken so far. */
  seconds?: number
  /** Where to go on, counted from 0. */
  at?: number
  /** The service has the answers already: they are shown, and not handed in once more. */
  isKnown?: boolean
  /**
   * Answers that are handed in as well: those that the service lacks after all, or to questions that a filter hides.
   */
  besides?: readonly SentAnswer[]
}

/** What the service adds to it: the person may have gone on with the work on another phone. */
export interface Joined extends Omit<Resumed, 'seconds'> {
  /** The seconds that an exam has taken on other phones. */
  moreSeconds?: number
  /** What was handed in last, on whatever phone. */
  handedIn?: AnswersById
}

/** Keeps the answers until they are handed in. Every part is optional: a page may only read what another keeps. */
export interface Keeper {
  /** What this phone knows, which is shown as soon as the questions are. */
  resume?(questions: readonly QuestionItem[]): Resumed
  /** Asks the service, also when the person comes back to the page. Meanwhile they can answer already. */
  catchUp?(questions: readonly QuestionItem[], seconds: number): Promise<Joined | undefined>
  keep?(answer: CachedAnswer, seconds: number): void
  /** There is no answer to this question any more. */
  takeBack?(questionId: number, seconds: number): void
  /** The person leaves the page or the app, at this question. An app in the background may never be seen again. */
  pause?(current: QuestionItem, seconds: number): void
  /** The page is closed. */
  close?(current: QuestionItem | undefined, seconds: number): void
  /**
   * Has `send` hand in the answers, and deletes what has arrived. `joined` is what has come from other phones before.
   */
  handIn?<Answer>(
    send: (joined?: Joined) => Promise<Reply<Answer>>,
    given: FinishedWork,
  ): Promise<Reply<Answer>>
}

/** What is being handed in. */
interface FinishedWork {
  questions: readonly QuestionItem[]
  exams: readonly SentAnswer[]
  seconds: number
}

export interface AnsweringParts<Info> {
  /** A name for what is worked on, such as a chapter: two pages of the same work never hand it in at the same time. */
  work: string
  /** Asks for the questions; `undefined` when the page's query lacks what is needed. */
  load(): Promise<Reply<{ info?: Info; lists: QuestionItem[] }>> | undefined
  /** How answers are taken; without a rule everything is shown, and nothing can be answered. */
  rule?: Rule
  keeper?: Keeper
  /** The question to begin with. */
  startId?: number
  /** Short answers are shown, and not taken. */
  choicesOnly?: boolean
  /** What is said when there is no question. */
  emptyText?: string
  /** After the last question the list ends; otherwise it begins again with the first. More questions may be added. */
  isOpen?: boolean
}
