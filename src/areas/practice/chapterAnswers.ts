import type { CachedAnswer } from '@/areas/question'
import { forgetText, keepAnswer, notArrived } from '@/store/keptAnswers'
import {
  answerRecord,
  findEntry,
  findOrBegin,
  type ChapterEntry,
  type AnswerRecord,
  type GivenAnswer,
  type AnswerSection,
} from './answerRecord'

interface Told {
  /** By question; "" for none. */
  answers: Map<number, string>
  /** When the service has last told them; 0 if another phone may have gone on since. */
  at: number
}

/**
 * The answers that the service has, by chapter. They aren't stored, as they come anew with every card: so each tap stores
 * only the few answers that were given here, and not the thousands of a whole chapter.
 */
const serviceAnswers = new Map<string, Told>()
/** Somebody who looks at a chapter's card isn't done with the same chapter on another phone so soon. */
const newsMs = 60_000

/**
 * What one person has answered of one chapter: the service's answers, and those that were given on this phone and not
 * handed in. Call it once, when the page opens: the person may be signed out before the page is left. Every change is
 * stored at once, and only into the chapter's own entry.
 */
export function chapterAnswers(
  userId: number | undefined,
  section: AnswerSection,
  chapterId: number | null,
  year?: string,
) {
  const record = answerRecord(userId)
  const key = { chapter_id: chapterId, year }
  const entryOf = (cache: AnswerRecord) => findEntry(cache, section, key)

  const place = [userId, section, chapterId, year].join(' ')
  const told = serviceAnswers.get(place) ?? { answers: new Map<number, string>(), at: 0 }
  serviceAnswers.set(place, told)
  const atService = told.answers
  let isUpToDate = Date.now() - told.at < newsMs

  /** Without an entry there is nothing to change. */
  function edit(change: (entry: ChapterEntry) => void): void {
    if (entryOf(record.value)) editOrBegin(change)
  }

  function editOrBegin(change: (entry: ChapterEntry) => void): void {
    record.change(cache => {
      const entry = findOrBegin(cache, section, key)
      change(entry)
      forgetText(entry)
    })
  }

  function withBefore(answer: CachedAnswer, earlier?: GivenAnswer): GivenAnswer {
    const now = isUpToDate ? atService.get(answer.exam_id) : undefined
    const here = earlier ? [earlier.answer, ...(earlier.before ?? [])] : []
    return { ...answer, before: now === undefined ? undefined : [now, ...here] }
  }

  /** Whether an answer given here is newer than the service's. */
  function isNewest({ exam_id, answer, before }: GivenAnswer): boolean {
    const now = atService.get(exam_id)
    return now === undefined || (now !== answer && (!now || !before || before.includes(now)))
  }

  return {
    get entry(): Readonly<ChapterEntry> | undefined {
      return entryOf(record.value)
    },

    /**
     * Whether the service's answers are known as they are now. People use one phone at a time, so nothing changes there
     * until they leave the page.
     */
    get isUpToDate(): boolean {
      return isUpToDate
    },

    /** The newest answer to each question, from here or from the service; "" where there is none, or none any more. */
    get answers(): readonly CachedAnswer[] {
      const all = new Map([...atService].map(([exam_id, answer]) => [exam_id, { exam_id, answer }]))
      for (const answer of entryOf(record.value)?.lists ?? []) all.set(answer.exam_id, answer)
      return [...all.values()]
    },

    /** Begins an exam, unless one is under way. */
    begin(): void {
      if (!entryOf(record.value)) editOrBegin(entry => void (entry.time = 0))
    },

    /** Takes over the service's answers from a list of questions. Not every list has them. */
    takeOver(questions: readonly { id: number; done_answer?: string | null }[]): void {
      for (const { id, done_answer } of questions)
        if (done_answer !== undefined) {
          atService.set(id, done_answer ?? '')
          isUpToDate = true
          told.at = Date.now()
        }
      editOrBegin(entry => {
        entry.lists = entry.lists.filter(isNewest)
        for (const answer of entry.lists) answer.before ??= withBefore(answer).before
        delete entry.temporaryLists
      })
    },

    /** Keeps an answer, and the seconds so far of an exam. */
    keep(answer: CachedAnswer, time?: number): void {
      editOrBegin(entry => {
        const earlier = entry.lists.find(({ exam_id }) => exam_id === answer.exam_id)
        keepAnswer(entry.lists, withBefore(answer, earlier))
        entry.curId = answer.exam_id
        if (time !== undefined) entry.time = time
      })
    },

    /** Remembers where the person has left the page. From now on they may answer on another phone. */
    stopAt(curId: number, time?: number): void {
      isUpToDate = false
      told.at = 0
      edit(entry => {
        entry.curId = curId
        if (time !== undefined) entry.time = time
      })
    },

    /** Takes back the answer to a question that has left its book. */
    forget(id: number): void {
      edit(entry => void (entry.lists = entry.lists.filter(({ exam_id }) => exam_id !== id)))
    },

    /** Starts these questions over. */
    redo(ids: readonly number[]): void {
      const again = new Set(ids)
      editOrBegin(entry => {
        const earlier = new Map(entry.lists.map(answer => [answer.exam_id, answer]))
        const others = entry.lists.filter(({ exam_id }) => !again.has(exam_id))
        // An answer from this phone may have arrived although its reply got lost: the service has to empty it, too.
        const answered = ids.filter(id => atService.get(id) || earlier.has(id))
        const open = answered.map(exam_id => withBefore({ exam_id, answer: '' }, earlier.get(exam_id)))
        entry.lists = [...others, ...open]
        entry.curId = 0
      })
    },

    /** Ends an exam or the look at its result: the next one starts without answers, from 0 seconds. */
    restart(curId: number = 0): void {
      edit(entry => Object.assign(entry, { lists: [], curId, time: 0 }))
    },

    /**
     * To be called when the answers to these questions are sent. Call what it returns once they have arrived: only then
     * are they deleted here, except for those that were changed meanwhile.
     */
    handOver(ids: readonly number[]): () => void {
      const sent = new Set(ids)
      const arrived = entryOf(record.value)?.lists.filter(({ exam_id }) => sent.has(exam_id)) ?? []
      return () => {
        for (const { exam_id, answer } of arrived) if (atService.has(exam_id)) atService.set(exam_id, answer)
        record.change(cache => {
          const entry = entryOf(cache)
          const lists = notArrived(entry?.lists ?? [], arrived)
          cache[section] = cache[section]?.filter(one => one !== entry) ?? []
          if (entry && lists.length) cache[section].push({ ...entry, curId: 0, lists, time: undefined })
        })
      }
    },
  }
}

/** A name for this work; the wrong book of each year is work of its own. */
export const workOn = (section: AnswerSection, chapterOrDay?: number | string, year?: string) =>
  `${section} ${chapterOrDay}${year === undefined ? '' : ` ${year}`}`

export type ChapterAnswers = ReturnType<typeof chapterAnswers>
