import type { HomeStatistics } from '@/areas/home/main/types'
import type { BookWord } from '@/areas/practice/books'
import { perWorld, type Call, type World } from '../../core'
import { userOf } from '../account/accounts'
import * as sample from './sample'

/** A user's answers to a question, and their marks on it. */
export interface QuestionRecord {
  /** The last practice answer, in each book for itself. */
  answers: Partial<Record<Book, string>>
  /** Whether the last answer was right, in whatever book it was given. */
  wasRight?: boolean
  answeredAt?: number
  /** The last answer that was wrong, for the wrong book. */
  wrongAnswer?: string
  collected: boolean
  mastered: boolean
  noted: boolean
  /** The years in whose wrong book the question stands. */
  wrongIn: Set<number>
}

interface OwnBook {
  /** The book's name in the statistics and in a few paths, where it differs. */
  word?: string
  has(record: QuestionRecord, year: number): boolean
  takeOut(record: QuestionRecord, year: number): void
}

/** The books of each user, as the paths of their endpoints begin. */
export const ownBooks = {
  wrong: {
    word: 'error',
    has: ({ wrongIn }, year) => (year ? wrongIn.has(year) : wrongIn.size > 0),
    takeOut: ({ wrongIn }, year) => void (year ? wrongIn.delete(year) : wrongIn.clear()),
  },
  collect: { has: record => record.collected, takeOut: record => void (record.collected = false) },
  grasp: { has: record => record.mastered, takeOut: record => void (record.mastered = false) },
  note: { has: record => record.noted, takeOut: record => void (record.noted = false) },
} satisfies Record<string, OwnBook>

/** "exam" stands for the questions of a chapter. */
export type Book = 'exam' | keyof typeof ownBooks
export const bookNames = Object.keys(ownBooks) as (keyof typeof ownBooks)[]
export const wordOf = (book: keyof typeof ownBooks) => (ownBooks[book] as OwnBook).word ?? book

/** By the question's id. */
type Records = Map<number, QuestionRecord>

/** The only place where answers and marks are kept. Every list, card and count is made from it. */
const records = perWorld(() => new Map<number, Records>())

function recordsOf(world: World, userId: number): Records {
  const users = records(world)
  if (!users.has(userId)) {
    const known = sample.recordsOf(userId)
    users.set(userId, new Map(known.map(([chapter, n, given]) => [questionId(chapter, n), newRecord(given)])))
  }
  return users.get(userId)!
}

const newRecord = (given: Partial<QuestionRecord> = {}): QuestionRecord => ({
  answers: {},
  collected: false,
  mastered: false,
  noted: false,
  wrongIn: new Set(),
  ...given,
})

/** The caller's record of a question. All lists follow when it is changed. */
export function recordOf(call: Call, questionId: number | string): QuestionRecord {
  const mine = recordsOf(call.world, userOf(call).id)
  const id = Number(questionId)
  if (!mine.has(id)) mine.set(id, newRecord())
  return mine.get(id)!
}

/** Whether a question stands in a book; in the wrong book of any year when none is given. */
export function isIn(book: Book, record: QuestionRecord, year = 0): boolean {
  return book === 'exam' || ownBooks[book].has(record, year)
}

/** The ids of the questions that stand in one of the caller's books. */
export function idsIn(call: Call, book: Book, year = 0): number[] {
  const mine = recordsOf(call.world, userOf(call).id)
  return [...mine].flatMap(([id, record]) => (isIn(book, record, year) ? [id] : []))
}

/** The caller's last practice answers in a book, by the question's id. */
export function answersGiven(call: Call, book: Book): [number, string][] {
  const mine = recordsOf(call.world, userOf(call).id)
  return [...mine].flatMap(([id, { answers }]) => (answers[book] ? [[id, answers[book]]] : []))
}

const idsPerChapter = 10_000

/** The n-th question of chapter 1012 has the id 10120000 + n. */
export const questionId = (chapterId: number, n: number) => chapterId * idsPerChapter + n
export const chapterOf = (questionId: number | string) => Math.floor(Number(questionId) / idsPerChapter)
export const numberOf = (questionId: number | string) => Number(questionId) % idsPerChapter

/** How many questions a user has answered, by the chapter's id. */
export function doneNumbers(world: World, userId: number): Map<number, number> {
  const done = new Map<number, number>()
  for (const [id, { wasRight }] of recordsOf(world, userId)) {
    if (wasRight !== undefined) done.set(chapterOf(id), (done.get(chapterOf(id)) ?? 0) + 1)
  }
  return done
}

/** How many questions a user has answered since a moment: in one chapter, or in all. */
export function answeredSince(world: World, userId: number, since: number, chapterId?: number): number {
  return [...recordsOf(world, userId)].filter(
    ([id, { answeredAt = 0 }]) =>
      answeredAt >= since && (chapterId === undefined || chapterOf(id) === chapterId),
  ).length
}

export const midnight = () => new Date().setHours(0, 0, 0, 0)

/** The figures over a user's records, for the home tab. */
export function figuresOf(world: World, userId: number): HomeStatistics {
  const all = [...recordsOf(world, userId).values()]
  const count = (test: (record: QuestionRecord) => unknown) => all.filter(test).length
  const done = count(({ wasRight }) => wasRight !== undefined)
  return {
    today_done_num: answeredSince(world, userId, midnight()),
    total_done_num: done,
    total_correct_rate: done && Math.round((count(({ wasRight }) => wasRight) / done) * 100),
    ...(Object.fromEntries(
      bookNames.map(book => [`${wordOf(book)}_num`, count(record => isIn(book, record))]),
    ) as Pick<HomeStatistics, `${BookWord}_num`>),
  }
}
