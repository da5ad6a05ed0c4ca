import type { CachedAnswer, Id } from '@/areas/question'
import { failed, type Reply } from '@/request'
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
export const answersIn = (copy: ProgressCopy): CachedAnswer[] =>
  Object.entries(copy)
    .filter(([id]) => /^\d+$/.test(id))
    .sort(([one], [other]) => Number(one) - Number(other))
    .map(([exam_id, answer]) => ({ answer: String(answer), exam_id }))

/**
 * The unsubmitted answers of one person to one chapter, paper or set of similar questions. Take it once, when the page
 * opens: the person may be signed out before it is left.
 */
export function unsubmitted(userId: Id | undefined, section: ExamSection, id: Id) {
  const record = userRecord('examCache', userId, () => complete({}), answersToText)
  const idField = idFields[section]
  const entryOf = (cache: Readonly<Partial<ExamCache>>) =>
    cache[section]?.find(entry => sameId(entry[idField] ?? '', id))

  /** The questions whose answers the service's copy doesn't have yet: nothing in it is newer. */
  const unsent = userRecord<Record<string, string[]>>('examCacheUnsent', userId, () => ({}))
  /** What has passed of an exam that the service has not heard of yet, such as after the app was killed. */
  const untold = userRecord<Record<string, number>>('examCacheTime', userId, () => ({}))
  const place = `${section} ${id}`

  /** Where the service may still have a copy of what was handed in. */
  const oldCopies = userRecord<Record<string, boolean>>('examCacheOldCopies', userId, () => ({}))

  function setUnsent(ids: string[]): void {
    unsent.change(places => {
      if (ids.length) places[place] = ids
      else delete places[place]
    })
  }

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
      const ids = unsent.value[place] ?? []
      if (!ids.includes(String(answer.exam_id))) setUnsent([...ids, String(answer.exam_id)])
      change(({ lists }) => keepAnswer(lists, answer))
    },

    /** The seconds that had passed, when the service's copy may know of fewer. */
    get seconds(): number | undefined {
      return untold.value[place]
    },
    keepSeconds: (seconds: number) => untold.change(times => (times[place] = seconds)),

    /**
     * Takes over the service's copy. One that has lost answers that it had only adds what the phone doesn't know: another
     * phone may have handed in and begun anew. What it never had stays.
     */
    merge(copy: ProgressCopy | false | null | undefined): void {
      if (!copy) return record.change(complete)
      const theirs = answersIn(copy)
      const own = new Set(unsent.value[place])
      change(entry => {
        const newer = entry.lists.filter(({ exam_id }) => own.has(String(exam_id)))
        const known = entry.lists.length - newer.filter(({ exam_id }) => !(exam_id in copy)).length
        if (theirs.length < known) {
          const ids = new Set(entry.lists.map(({ exam_id }) => String(exam_id)))
          entry.lists.push(...theirs.filter(({ exam_id }) => !ids.has(String(exam_id))))
          return
        }
        entry.lists = theirs
        for (const answer of newer) keepAnswer(theirs, answer)
      })
    },

    /** The work was handed in: the service's copy has had its time. */
    outdateCopy: () => oldCopies.change(places => (places[place] = true)),

    /** Answers whether an outdated copy is gone. Until then there is none to go on with, and none to add to. */
    async removeOldCopy(remove: () => Promise<Reply<unknown>>): Promise<boolean> {
      if (!oldCopies.value[place]) return true
      if (failed(await remove())) return false
      oldCopies.change(places => delete places[place])
      return true
    },

    /** The service's copy has these now, and knows of so many seconds. */
    copied(answers: readonly CachedAnswer[], seconds = Infinity): void {
      if ((this.seconds ?? Infinity) <= seconds) untold.change(times => delete times[place])
      const newer = notArrived(entryOf(record.value)?.lists ?? [], answers)
      setUnsent(newer.map(({ exam_id }) => String(exam_id)))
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
      this.copied(arrived)
    },
  }
}

/** Whoever hands in a chapter is done with its similar questions: all of them start afresh. */
export function forgetSimilar(userId: Id | undefined): void {
  userRecord('examCache', userId, () => complete({}), answersToText).change(cache => {
    complete(cache).similarExams = []
  })
}
