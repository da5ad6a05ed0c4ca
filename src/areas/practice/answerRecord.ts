import type { CachedAnswer, Id } from '@/areas/question'
import { answersToText } from '@/store/keptAnswers'
import { userRecord } from '@/store/userRecord'
import { books, type BookWord } from './books'

/** Where the unsubmitted answers of each book stand: memorising reads what practising keeps. */
export type Section = 'practice' | 'examination' | `${BookWord}${'Practice' | 'Examination'}`

/** An answer given on this phone; "" for a question that the person starts over. */
export interface GivenAnswer extends CachedAnswer {
  /**
   * The answers that this one has replaced: the service's, and earlier ones from this phone. If the service ever has an
   * answer that isn't among them, it was given later on another phone, and counts instead of this one. Missing if the
   * service's answer wasn't known at the time.
   */
  before?: string[]
}

/** The unsubmitted answers of one chapter. */
export interface ChapterEntry {
  /** Always text; null for the daily set, which has no chapter. */
  chapter_id: string | null
  /** The wrong book is worked on year by year. */
  year?: string
  /** The question to continue at; 0 for none. */
  curId: Id
  /** Older versions of the app also kept the service's answers here. */
  lists: GivenAnswer[]
  /** Exams only: the seconds so far. */
  time?: number
  /** Older versions only: the service's answers in a book. */
  temporaryLists?: CachedAnswer[]
}

export type AnswerRecord = { [S in Section]?: ChapterEntry[] } & {
  /** See `sheetQuestions`. */
  examinationArr?: Id[]
}

function complete(record: AnswerRecord): AnswerRecord {
  for (const { practice, exam } of Object.values(books)) {
    record[practice.section] ??= []
    record[exam.section] ??= []
  }
  return record
}

/** All unsubmitted answers of one person. */
export const answerRecord = (userId?: Id) =>
  userRecord('exam3Cache', userId, () => complete({}), answersToText)

/** To be called when the app starts: an older version may have kept fewer sections. */
export function completeAnswerRecord(userId: Id): void {
  answerRecord(userId).change(complete)
}
