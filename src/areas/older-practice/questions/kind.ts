import type { HandIn, QuestionItem, Rule, AnsweringParts, QuestionIds } from '@/areas/question'
import type { Query } from '@/phone/pages'
import type { AnswerCardKind } from './answerCard'
import type { QuestionsInfo } from './types'

/** What can be done at the foot of the page. */
export type Tool = 'time' | 'card' | 'report' | 'note' | 'submit' | 'takeOut' | 'collect' | 'onlyWrong'

/** The questions that a page was opened for, and what becomes of the answers. */
interface PageParts extends Omit<AnsweringParts<QuestionsInfo>, 'rule' | 'choicesOnly'> {
  /** The ids that a question's notes, marks and error reports are sent with. */
  idsOf(question: QuestionItem): QuestionIds
  /** Without it nothing is handed in. */
  handIn?: HandIn<unknown> & {
    /** What the person is asked before. Without it the answers are sent at once. */
    question?(isComplete: boolean): { title: string; message: string }
    /** Tells somebody who has answered nothing that there is nothing to send. */
    remind?(): unknown
  }
}

/**
 * A page of the older generation that shows questions one by one. They all are the same component, QuestionsPage; this
 * tells them apart. Other areas add pages of their own.
 */
export interface OlderKind {
  open(query: Query): PageParts
  /** How answers are taken. Without a rule everything is shown, and nothing can be answered. */
  rule?: Rule
  /** What stands over the questions: a progress bar, only the place, or the place with what was right and wrong. */
  header: 'progress' | 'place' | 'score'
  /** The progress is told to the hundredth. */
  isExact?: boolean
  tools: readonly Tool[]
  /** What the answer card tells. */
  card?: AnswerCardKind
  /** There are no arrows: the person swipes, or goes by the answer card. */
  withoutArrows?: boolean
  /** How long a question takes to come to rest. */
  slideMs: number

  /** What the teachers know of a question is read before an error in it is reported. */
  explainsFirst?: boolean
  /** An error report only says what kind of mistake it is. */
  hasBriefReport?: boolean
  /** The notes of others are offered beside the analysis, in place of beneath it. */
  hasNotesTab?: boolean
  /** Scrolling on after the last note asks for more: somebody may have written one meanwhile. */
  asksOnForNotes?: boolean
  /** The right option of a single choice is marked, whatever the person has chosen. */
  marksRight?: boolean
  /** Confirming a short answer says nothing. */
  isQuiet?: boolean
}
