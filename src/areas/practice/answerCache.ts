import type { CachedAnswer, Id } from '@/areas/question'
import { answersToText, forgetText, keepAnswer, notArrived } from '@/store/keptAnswers'
import { userRecord } from '@/store/userRecord'
import { sameId } from '@/utils/sameId'
import { books, type BookWord } from './books'

/** Where the unsubmitted answers of each book stand: memorising reads what practising keeps. */
export type Section = 'practice' | 'examination' | `${BookWord}${'Practice' | 'Examination'}`

/** The unsubmitted answers of one chapter. */
interface ChapterCacheEntry {
  /** Always text; null for the daily set, which has no chapter. */
  chapter_id: string | null
  /** The wrong book is worked on year by year. */
  year?: string
  /** The question to continue at; 0 for none. */
  curId: Id
  lists: CachedAnswer[]
  /** Exams only: the seconds so far. */
  time?: number
  /** Books only: what the service knows, until the first answer given here makes it part of `lists`. */
  temporaryLists?: CachedAnswer[]
  /** The service knows of answers that do not stand here: the next card adds them. */
  partial?: boolean
  /** Questions that were started over: what the service knows of them no longer counts. */
  again?: string[]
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
 * The unsubmitted answers of one person to one chapter. Take it once, when the page opens: the person may be signed
 * out before the page is left. Every change is stored at once, and only into the chapter's own entry.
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

  return {
    get entry(): Readonly<ChapterCacheEntry> | undefined {
      return entryOf(record.value)
    },

    /** What a page that answers puts back. */
    get answers(): readonly CachedAnswer[] {
      const { lists = [], temporaryLists = [] } = entryOf(record.value) ?? {}
      return temporaryLists.length ? temporaryLists : lists
    },

    /** Begins an exam, unless one is under way. */
    begin(): void {
      if (!entryOf(record.value)) editOrBegin(entry => void (entry.time = 0))
    },

    /**
     * Takes over what the service knows of the chapter, as long as the person has answered nothing here.
     * Asked under a filter it doesn't tell all, so the next time adds what is missing.
     */
    seed(done: readonly CachedAnswer[], into: 'lists' | 'temporaryLists', isWhole: boolean): void {
      editOrBegin(entry => {
        if (into === 'temporaryLists') entry.temporaryLists = []
        const isFresh = !entry.lists.length
        if (!isFresh && !entry.partial) return
        const again = new Set(entry.again)
        const counting = done.filter(({ exam_id }) => !again.has(String(exam_id)))
        addUnknown((isFresh && entry[into]) || entry.lists, counting)
        entry.partial = !isWhole || undefined
      })
    },

    /** Keeps an answer, and the seconds so far of an exam. Says whether it is the question's first. */
    keep(answer: CachedAnswer, time?: number): boolean {
      let isFirst = false
      const isUnseen = time === undefined && !entryOf(record.value)
      editOrBegin(entry => {
        isFirst = keepAnswer(entry.lists, answer)
        // No card has asked yet what else is done.
        if (isUnseen) entry.partial = true
        entry.again &&= entry.again.filter(id => id !== String(answer.exam_id))
        if (entry.temporaryLists) addUnknown(entry.lists, entry.temporaryLists.splice(0))
        entry.curId = answer.exam_id
        if (time !== undefined) entry.time = time
      })
      return isFirst
    },

    /** Remembers where the person stopped, if anything is kept of the chapter. */
    stopAt(curId: Id, time?: number): void {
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
      edit(entry => {
        const again = new Set([...(entry.again ?? []), ...ids.map(String)])
        const others = ({ exam_id }: CachedAnswer) => !again.has(String(exam_id))
        entry.lists = entry.lists.filter(others)
        entry.temporaryLists &&= entry.temporaryLists.filter(others)
        entry.again = [...again]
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
      return () =>
        record.change(cache => {
          const entry = entryOf(cache)
          const lists = notArrived(entry?.lists ?? [], arrived)
          cache[section] = cache[section]?.filter(one => !isMine(one)) ?? []
          if (entry && (lists.length || entry.again?.length))
            cache[section].push({ ...entry, curId: 0, lists, time: undefined, partial: true })
        })
    },
  }
}

export type ChapterAnswers = ReturnType<typeof chapterAnswers>

/** Adds the answers to questions that have none yet. */
function addUnknown(lists: CachedAnswer[], more: readonly CachedAnswer[]): void {
  const known = new Set(lists.map(({ exam_id }) => String(exam_id)))
  lists.push(...more.filter(({ exam_id }) => !known.has(String(exam_id))))
}
