import type { CachedAnswer, Id } from '@/areas/question'
import { answersToText, forgetText, keepAnswer, notArrived } from '@/store/keptAnswers'
import { userRecord } from '@/store/userRecord'
import { sameId } from '@/utils/sameId'
import { books, type BookWord } from './books'

/** Where the unsubmitted answers of each book stand: memorising reads what practising keeps. */
export type Section = 'practice' | 'examination' | `${BookWord}${'Practice' | 'Examination'}`

/** An answer given on this phone; "" starts the question over. */
interface GivenAnswer extends CachedAnswer {
  /**
   * What stood there before, here and as the service told it. If the service tells anything else, that was answered later,
   * on another phone. Left out while nobody knows what it would tell.
   */
  before?: string[]
}

/** The unsubmitted answers of one chapter. */
interface ChapterCacheEntry {
  /** Always text; null for the daily set, which has no chapter. */
  chapter_id: string | null
  /** The wrong book is worked on year by year. */
  year?: string
  /** The question to continue at; 0 for none. */
  curId: Id
  /** Older versions of the app kept here, too, what the service had told. */
  lists: GivenAnswer[]
  /** Exams only: the seconds so far. */
  time?: number
  /** Older versions only: the questions that were started over, and what the service had told of a book. */
  again?: Id[]
  temporaryLists?: CachedAnswer[]
}

type Exam3Cache = { [S in Section]?: ChapterCacheEntry[] } & { examinationArr?: Id[] }

function complete(record: Exam3Cache): Exam3Cache {
  for (const { practice, exam } of Object.values(books)) {
    record[practice.section] ??= []
    record[exam.section] ??= []
  }
  return record
}

const recordOf = (userId?: Id) => userRecord('exam3Cache', userId, () => complete({}), answersToText)

/** For the start of the app: an older version may have kept fewer sections. */
export function completeAnswerCache(userId: Id): void {
  recordOf(userId).change(complete)
}

/** The questions of the answer sheet that was tapped last. */
export function sheetQuestions(userId?: Id): readonly Id[] | undefined {
  return recordOf(userId).value.examinationArr
}

export function keepSheetQuestions(userId: Id | undefined, ids: Id[]): void {
  recordOf(userId).change(record => void (record.examinationArr = ids))
}

/** What of a chapter's questions stood on the sheet. Equal numbers mean that the sheet had no filter. */
export function onSheet<T extends { id: Id }>(questions: T[], sheet: readonly Id[] | undefined): T[] {
  if (!sheet || sheet.length === questions.length) return questions
  const ids = new Set(sheet)
  return questions.filter(question => ids.has(question.id))
}

/**
 * What the service tells, by chapter and question; "" for no answer. It comes anew with every list, so it is not stored:
 * a tap stores only what was given here, however much else there is.
 */
const toldAnswers = new Map<string, Map<string, string>>()

/**
 * What one person has answered of one chapter: what the service tells, and what was given on this phone and not handed
 * in. Take it once, when the page opens: the person may be signed out before the page is left. Every change is stored at
 * once, and only into the chapter's own entry.
 */
export function chapterAnswers(
  userId: Id | undefined,
  section: Section,
  chapterId: Id | null,
  year?: string,
) {
  const record = recordOf(userId)
  const isMine = (entry: ChapterCacheEntry) =>
    String(entry.chapter_id ?? null) === String(chapterId) && (entry.year ?? year) === year
  const entryOf = (cache: Exam3Cache) => cache[section]?.find(isMine)

  const place = [userId, section, chapterId, year].join(' ')
  const told = toldAnswers.get(place) ?? new Map<string, string>()
  toldAnswers.set(place, told)
  let isHeard = false

  /** Changes the entry if there is one. */
  function edit(change: (entry: ChapterCacheEntry) => void): void {
    if (entryOf(record.value)) editOrBegin(change)
  }

  /** Changes the entry, which is begun if there is none. */
  function editOrBegin(change: (entry: ChapterCacheEntry) => void): void {
    record.change(cache => {
      let entry = entryOf(cache)
      if (!entry) {
        entry = { chapter_id: chapterId === null ? null : String(chapterId), year, curId: 0, lists: [] }
        cache[section] = [...(cache[section] ?? []), entry]
      }
      change(entry)
      forgetText(entry)
    })
  }

  /** An answer as it is kept, with what it takes the place of. */
  function given(answer: CachedAnswer, earlier?: GivenAnswer): GivenAnswer {
    const now = isHeard ? told.get(String(answer.exam_id)) : undefined
    const here = earlier ? [earlier.answer, ...(earlier.before ?? [])] : []
    return { ...answer, before: now === undefined ? undefined : [now, ...here] }
  }

  /** Whether an answer given here still counts, now that the service has told what it knows. */
  function isNewest({ exam_id, answer, before }: GivenAnswer): boolean {
    const now = told.get(String(exam_id))
    return now === undefined || (now !== answer && (!now || !before || before.includes(now)))
  }

  return {
    get entry(): Readonly<ChapterCacheEntry> | undefined {
      return entryOf(record.value)
    },

    /** What was told still holds: a person uses one phone at a time, and has not left this page since. */
    get isHeard(): boolean {
      return isHeard
    },

    /** All that counts; "" where there is no answer, or none any more. */
    get answers(): readonly CachedAnswer[] {
      const all = new Map([...told].map(([exam_id, answer]) => [exam_id, { exam_id: exam_id as Id, answer }]))
      for (const answer of entryOf(record.value)?.lists ?? []) all.set(String(answer.exam_id), answer)
      return [...all.values()]
    },

    /** Begins an exam, unless one is under way. */
    begin(): void {
      if (!entryOf(record.value)) editOrBegin(entry => void (entry.time = 0))
    },

    /** The service tells how these questions are answered, if it does: not every list has the answers. */
    hear(questions: readonly { id: Id; done_answer?: string | null }[]): void {
      for (const { id, done_answer } of questions)
        if (done_answer !== undefined) {
          told.set(String(id), done_answer ?? '')
          isHeard = true
        }
      editOrBegin(entry => {
        const again = (entry.again ?? []).map(exam_id => ({ exam_id, answer: '' }))
        entry.lists = [...entry.lists, ...again].filter(isNewest)
        for (const answer of entry.lists) answer.before ??= given(answer).before
        delete entry.again
        delete entry.temporaryLists
      })
    },

    /** Keeps an answer, and the seconds so far of an exam. */
    keep(answer: CachedAnswer, time?: number): void {
      editOrBegin(entry => {
        const earlier = entry.lists.find(({ exam_id }) => sameId(exam_id, answer.exam_id))
        keepAnswer(entry.lists, given(answer, earlier))
        entry.curId = answer.exam_id
        if (time !== undefined) entry.time = time
      })
    },

    /** Remembers where the person stopped, if anything is kept of the chapter. They may go on on another phone. */
    stopAt(curId: Id, time?: number): void {
      isHeard = false
      edit(entry => {
        entry.curId = curId
        if (time !== undefined) entry.time = time
      })
    },

    /** Takes back the answer to a question that has left its book. */
    forget(id: Id): void {
      edit(entry => void (entry.lists = entry.lists.filter(({ exam_id }) => !sameId(exam_id, id))))
    },

    /** Takes back the answers to these questions, to practise them again. */
    redo(ids: readonly Id[]): void {
      const again = new Set(ids.map(String))
      editOrBegin(entry => {
        const earlier = new Map(entry.lists.map(answer => [String(answer.exam_id), answer]))
        const others = entry.lists.filter(({ exam_id }) => !again.has(String(exam_id)))
        // What was given here may have arrived, though its reply got lost.
        const known = ids.filter(id => told.get(String(id)) || earlier.has(String(id)))
        const open = known.map(exam_id => given({ exam_id, answer: '' }, earlier.get(String(exam_id))))
        entry.lists = [...others, ...open]
        entry.curId = 0
      })
    },

    /** Gives up an exam or its result, so that the next one starts without answers and from 0 seconds. */
    restart(curId: Id = 0): void {
      edit(entry => Object.assign(entry, { lists: [], curId, time: 0 }))
    },

    /**
     * The answers to these questions are being sent. What this gives back is to be called when they have arrived. All
     * that was not sent, or was answered anew on the way, is still kept.
     */
    handOver(ids: readonly Id[]): () => void {
      const sent = new Set(ids.map(String))
      const arrived = entryOf(record.value)?.lists.filter(({ exam_id }) => sent.has(String(exam_id))) ?? []
      return () => {
        for (const { exam_id, answer } of arrived)
          if (told.has(String(exam_id))) told.set(String(exam_id), answer)
        record.change(cache => {
          const entry = entryOf(cache)
          const lists = notArrived(entry?.lists ?? [], arrived)
          cache[section] = cache[section]?.filter(one => !isMine(one)) ?? []
          if (entry && lists.length) cache[section].push({ ...entry, curId: 0, lists, time: undefined })
        })
      }
    },
  }
}

/** Names what is worked on, where the year counts with its year. */
export const workOn = (section: Section, chapterId?: Id, year?: string) =>
  `${section} ${chapterId}${year === undefined ? '' : ` ${year}`}`

export type ChapterAnswers = ReturnType<typeof chapterAnswers>
