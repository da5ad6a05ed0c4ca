import type { CachedAnswer, Id } from '@/areas/question'
import { answersToText, forgetText, keepAnswer, notArrived } from '@/store/keptAnswers'
import { userRecord } from '@/store/userRecord'
import { sameId } from '@/utils/sameId'

/** What each section keeps unsubmitted answers of, and how its entries call the id that tells them apart. */
const idFields = {
  /** Chapters that are practised. */
  practice: 'chapter_id',
  /** Chapters that are sat as an exam. */
  examination: 'chapter_id',
  /** Papers of a mock exam. */
  monthExam: 'chapter_id',
  /** The questions similar to another one. */
  similarExams: 'fatherID',
  /** Nothing is written here; other versions of the app expect it. */
  intensiveTraining: 'exam_id',
} as const

export type ExamSection = keyof typeof idFields
const sections = Object.keys(idFields) as ExamSection[]

type Entry = { lists: CachedAnswer[] } & Partial<Record<(typeof idFields)[ExamSection], Id>>
type ExamCache = Record<ExamSection, Entry[]>

function complete(record: Partial<ExamCache>): ExamCache {
  for (const section of sections) record[section] ??= []
  return record as ExamCache
}

/**
 * What the service keeps of work that was left unfinished: the answers by the numbers of their questions. Words name
 * what belongs to the whole, such as `exam_time`.
 */
export type ProgressCopy = Record<string, string | number>

/** The answers in a copy, by ascending number of their question. */
const answersIn = (copy: ProgressCopy): CachedAnswer[] =>
  Object.entries(copy)
    .filter(([id]) => /^\d+$/.test(id))
    .sort(([one], [other]) => Number(one) - Number(other))
    .map(([exam_id, answer]) => ({ answer: String(answer), exam_id }))

/**
 * The unsubmitted answers of one person to one chapter, paper or set of similar questions. Take it once, when the page
 * opens: the person may be signed out before it is left, and what is answered from now on belongs to this visit.
 */
export function unsubmitted(userId: Id | undefined, section: ExamSection, id: Id) {
  const record = userRecord('examCache', userId, () => complete({}), answersToText)
  const idField = idFields[section]
  const entryOf = (cache: Readonly<Partial<ExamCache>>) =>
    cache[section]?.find(entry => sameId(entry[idField] ?? '', id))

  const before = entryOf(record.value)?.lists.length ?? 0
  const ofThisVisit: CachedAnswer[] = []

  function change(edit: (entry: Entry) => void): void {
    record.change(cache => {
      const entries = complete(cache)[section]
      let entry = entryOf(cache)
      if (!entry) entries.push((entry = { [idField]: id, lists: [] }))
      edit(entry)
      forgetText(entry)
    })
  }

  return {
    /** `undefined` when nothing was ever kept here. */
    get answers(): readonly CachedAnswer[] | undefined {
      return entryOf(record.value)?.lists
    },

    keep(answer: CachedAnswer): void {
      keepAnswer(ofThisVisit, answer)
      change(({ lists }) => keepAnswer(lists, answer))
    },

    /** Takes over the service's copy, unless the phone held more. What was answered in this visit stays. */
    merge(copy: ProgressCopy | false | null | undefined): void {
      const theirs = copy ? answersIn(copy) : []
      if (!copy || theirs.length < before) return record.change(complete)
      change(entry => {
        entry.lists = theirs
        for (const answer of ofThisVisit) keepAnswer(theirs, answer)
      })
    },

    /** These have arrived at the service. What was answered on the way is still kept. */
    settle(arrived: readonly CachedAnswer[]): void {
      record.change(cache => {
        const entry = entryOf(cache)
        if (!entry) return
        entry.lists = notArrived(entry.lists, arrived)
        forgetText(entry)
        if (!entry.lists.length) cache[section] = cache[section].filter(one => one !== entry)
      })
    },
  }
}

/** Whoever hands in a chapter is done with its similar questions: all of them start afresh. */
export function forgetSimilar(userId: Id | undefined): void {
  userRecord('examCache', userId, () => complete({}), answersToText).change(cache => {
    complete(cache).similarExams = []
  })
}
