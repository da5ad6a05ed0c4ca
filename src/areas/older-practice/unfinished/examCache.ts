import {
  answersToText,
  forgetText,
  keepAnswer,
  renewAnswers,
  withAnswers,
  type CachedAnswer,
} from '@/store/keptAnswers'
import { userRecord } from '@/store/userRecord'
import { renewIds } from '@/utils/idOf'
import type { Kept } from './versions'

/** The sections of the record on the phone, each with the field that tells its entries apart. */
const idFields = {
  /** Chapters that are practised. */
  practice: 'chapter_id',
  /** Chapters that are sat as an exam. */
  examination: 'chapter_id',
  /** Mock exams. */
  monthExam: 'chapter_id',
  /** The questions similar to another one. */
  similarExams: 'fatherID',
  /** Always empty: other versions of the app expect it. */
  intensiveTraining: 'exam_id',
} as const

export type ExamSection = keyof typeof idFields
const sections = Object.keys(idFields) as ExamSection[]

/** Mock exams have a name in place of an id. */
type Key = number | string
type Entry = Kept & Partial<Record<(typeof idFields)[ExamSection], Key>>
type ExamCache = Record<ExamSection, Entry[]>

function complete(record: Partial<ExamCache>): ExamCache {
  for (const section of sections) record[section] ??= []
  return record as ExamCache
}

const isEmpty = ({ lists, copy }: Kept) => !lists.length && !Object.keys(copy?.answers ?? {}).length

const findEntry = (cache: ExamCache, section: ExamSection, id: Key) =>
  cache[section]?.find(entry => entry[idFields[section]] === id)

/** Changes the entry with this id. It exists as long as there is something in it. */
function changeEntry(cache: ExamCache, section: ExamSection, id: Key, edit: (kept: Kept) => void): void {
  const entries = complete(cache)[section]
  const entry = findEntry(cache, section, id) ?? { [idFields[section]]: id, lists: [] }
  edit(entry)
  forgetText(entry)
  if (isEmpty(entry)) cache[section] = entries.filter(one => one !== entry)
  else if (!entries.includes(entry)) entries.push(entry)
}

/** Adds what somebody has answered as a guest, as if they had given these answers now and without a network. */
function join(cache: ExamCache, guests: Partial<ExamCache>): void {
  for (const section of sections)
    for (const { lists, seconds = 0, ...theirs } of guests[section] ?? [])
      changeEntry(cache, section, theirs[idFields[section]] ?? '', entry => {
        entry.lists = withAnswers(entry.lists, lists)
        entry.unseen = [...(entry.unseen ?? []), ...lists.map(({ exam_id }) => String(exam_id))]
        // Nobody's exam is over because they have signed in.
        entry.seconds = Math.max(seconds, entry.seconds ?? 0)
      })
}

function renew(cache: Partial<ExamCache>): void {
  for (const section of sections)
    for (const entry of cache[section] ?? []) {
      renewIds(entry, idFields[section])
      renewAnswers(entry.lists)
    }
}

const recordOf = (userId?: number) =>
  userRecord('examCache', userId, () => complete({}), { toText: answersToText, renew, join })

/**
 * What one person has answered and not handed in, of one chapter, exam or set of similar questions. Call it once, when
 * the page opens: the person may be signed out before it is left.
 */
export function unsubmitted(userId: number | undefined, section: ExamSection, id: Key) {
  const record = recordOf(userId)
  const change = (edit: (kept: Kept) => void) => record.change(cache => changeEntry(cache, section, id, edit))

  return {
    get value(): Readonly<Kept> {
      return findEntry(record.value, section, id) ?? { lists: [] }
    },
    change,
    keep: (answer: CachedAnswer) => change(({ lists }) => void keepAnswer(lists, answer)),
  }
}

/** To be called when a chapter is handed in: its similar questions begin anew then. */
export function forgetSimilar(userId: number | undefined): void {
  recordOf(userId).change(cache => {
    complete(cache).similarExams = []
  })
}
