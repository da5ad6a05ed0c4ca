import type { CachedAnswer } from '@/areas/question'
import { answersToText, forgetText, renewAnswers, withAnswers } from '@/store/keptAnswers'
import { userRecord } from '@/store/userRecord'
import { idOf, renewIds } from '@/utils/idOf'
import { books, type BookWord } from './books'

/** Where the unsubmitted answers of each book stand: memorising reads what practising keeps. */
export type AnswerSection = 'practice' | 'examination' | `${BookWord}${'Practice' | 'Examination'}`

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
  curId: number
  /** Older versions of the app also kept the service's answers here. */
  lists: GivenAnswer[]
  /** Exams only: the seconds so far. */
  time?: number
  /** Older versions only: the service's answers in a book. */
  temporaryLists?: CachedAnswer[]
}

export type AnswerRecord = { [S in AnswerSection]?: ChapterEntry[] } & {
  /** See `sheetQuestions`. */
  examinationArr?: number[]
}

function complete(record: AnswerRecord): AnswerRecord {
  for (const { practice, exam } of Object.values(books)) {
    record[practice.section] ??= []
    record[exam.section] ??= []
  }
  return record
}

function renew(record: AnswerRecord): void {
  for (const { practice, exam } of Object.values(books))
    for (const entry of [practice, exam].flatMap(({ section }) => record[section] ?? [])) {
      renewIds(entry, 'curId')
      renewAnswers(entry.lists)
    }
  record.examinationArr &&= record.examinationArr.map(id => idOf(id))
}

/** What an entry is about. */
interface EntryKey {
  chapter_id: number | string | null
  year?: string
}

/** Older versions of the app didn't tell the years apart. */
export const findEntry = (record: AnswerRecord, section: AnswerSection, { chapter_id, year }: EntryKey) =>
  record[section]?.find(
    entry => String(entry.chapter_id ?? null) === String(chapter_id) && (entry.year ?? year) === year,
  )

export function findOrBegin(record: AnswerRecord, section: AnswerSection, key: EntryKey): ChapterEntry {
  const known = findEntry(record, section, key)
  if (known) return known
  const { chapter_id, year } = key
  const entry = { chapter_id: chapter_id === null ? null : String(chapter_id), year, curId: 0, lists: [] }
  record[section] = [...(record[section] ?? []), entry]
  return entry
}

/** Adds what somebody has answered as a guest. What the service had of the guest tells nothing of the account. */
function join(record: AnswerRecord, guests: AnswerRecord): void {
  const sections = Object.values(books).flatMap(({ practice, exam }) => [practice.section, exam.section])
  for (const section of sections)
    for (const theirs of guests[section] ?? []) {
      const given = theirs.lists.flatMap(({ exam_id, answer }) => (answer ? { exam_id, answer } : []))
      if (!given.length) continue
      const entry = findOrBegin(record, section, theirs)
      entry.lists = withAnswers(entry.lists, given)
      entry.curId = theirs.curId
      if (theirs.time) entry.time = Math.max(theirs.time, entry.time ?? 0)
      forgetText(entry)
    }
}

/** All unsubmitted answers of one person. */
export const answerRecord = (userId?: number) =>
  userRecord('exam3Cache', userId, () => complete({}), { toText: answersToText, renew, join })

/** To be called when the app starts: an older version may have kept fewer sections. */
export function completeAnswerRecord(userId: number): void {
  answerRecord(userId).change(complete)
}
