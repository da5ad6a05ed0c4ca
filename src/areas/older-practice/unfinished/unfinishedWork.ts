import {
  forService,
  type AnswersById,
  type CachedAnswer,
  type QuestionItem,
  type SentAnswer,
} from '@/areas/question'
import { failed, type Reply } from '@/request'
import { goodToKnow } from '@/store/goodToKnow'
import { keepAnswer, notArrived, toSend } from '@/store/keptAnswers'
import { session } from '@/store/session'
import { inTurn } from '@/utils/inTurn'
import { unsubmitted, type ExamSection } from './examCache'
import {
  answersIn,
  copyOf,
  isToRemove,
  isToWrite,
  join,
  newAnswers,
  noCopy,
  type Copy,
  type LastHandIn,
  type ProgressCopy,
} from './versions'

/** Where the service keeps a copy of something that was left unfinished. */
interface CopyPlace {
  read(): Promise<Reply<{ lists?: ProgressCopy | null } | null>>
  /** The seconds that an exam had taken. */
  secondsIn?(copy: ProgressCopy): number
  /** `unwritten`: those of the answers that the copy doesn't have yet. */
  write(answers: SentAnswer[], seconds: number, unwritten: SentAnswer[]): Promise<Reply<unknown>>
  remove(): Promise<Reply<unknown>>
  handedIn(): Promise<Reply<LastHandIn>>
}

/**
 * Keeps somebody's unfinished work on a chapter or a paper. Every answer is stored on the phone at once; the service
 * has a copy for the person's other phones. Whatever is asked of the service runs one after the other, even if the page
 * is closed and opened again meanwhile, and only as long as the same person is signed in.
 */
export function unfinishedWork(
  userId: number | undefined,
  section: ExamSection,
  id: number | string,
  place: CopyPlace,
) {
  const kept = unsubmitted(userId, section, id)
  const inOrder = <Answer>(run: () => Promise<Answer>) => inTurn(`${userId} ${section} ${id}`, run)

  /**
   * The copy as it is now; `undefined` while that isn't known. People use one phone at a time, so it can't change until
   * they leave this one.
   */
  let current: Copy | undefined
  let handedIn: LastHandIn | undefined
  let questions: readonly QuestionItem[] = []
  let isHandingIn = false
  let reading: Promise<Reply<number>> | undefined

  const isHere = () => session.user?.id === userId
  /**
   * A reply for somebody who has signed out is dropped: their account may be deleted, and nothing may be stored again.
   */
  async function ask<Answer>(request: () => Promise<Reply<Answer>>): Promise<Reply<Answer>> {
    const reply = isHere() ? await request() : undefined
    return isHere() || failed(reply) ? reply : undefined
  }

  /** Joins the copy with the work on this phone. Returns the seconds that this adds to the `clock` of an exam. */
  async function read(clock = 0): Promise<Reply<number>> {
    const [reply, last] = await Promise.all([ask(place.read), ask(place.handedIn)])
    if (failed(reply) || !isHere()) return failed(reply) ? reply : undefined
    // It isn't known then whether what this phone has was handed in meanwhile. Handing in sends it all the same.
    const isInDoubt = last === undefined && kept.value.copy?.sign !== undefined
    if (isInDoubt && !isHandingIn) return undefined
    handedIn = failed(last) ? undefined : last
    const copy = reply?.lists ?? {}
    current = copyOf(answersIn(copy), place.secondsIn?.(copy), handedIn?.sign)
    const { lists, seconds = clock } = kept.value
    const here = lists.length ? seconds : clock
    const joined = join({ ...kept.value, seconds: here }, current, {
      handedIn: handedIn?.answers,
      isHandingIn,
    })
    kept.change(entry => Object.assign(entry, joined))
    return joined.seconds - here
  }

  /**
   * Brings the copy in line with this phone, once it has been read. The service only adds answers to a copy: one that
   * has too many is removed first. While the person hands in, nothing is written: they would wait for a copy that
   * nobody needs.
   */
  async function write(): Promise<void> {
    if (isHandingIn) return
    if (isToRemove(kept.value)) {
      if (failed(await ask(place.remove))) return
      kept.change(entry => (entry.copy = noCopy))
      current &&= { ...noCopy, sign: current.sign }
    }
    if (!isToWrite(kept.value)) return
    const { lists, seconds = 0 } = kept.value
    const sent = copyOf(lists, seconds, current?.sign)
    const inWords = (answers: readonly CachedAnswer[]) => forService(questions, toSend(answers))
    const reply = await ask(() => place.write(inWords(lists), seconds, inWords(newAnswers(kept.value))))
    // Without a reply nobody knows what the copy says now.
    current = failed(reply) ? undefined : sent
    // An entry that was handed in or deleted meanwhile must not come back.
    if (current && kept.value.lists.length) kept.change(entry => (entry.copy = sent))
  }

  /** An exam without any answer hasn't begun. */
  function keepTime(seconds?: number): void {
    if (seconds !== undefined && kept.value.lists.length) kept.change(entry => (entry.seconds = seconds))
  }

  return {
    /** To be called when the questions have come: the service is sent answers in the form that belongs to them. */
    about(loaded: readonly QuestionItem[]): void {
      questions = loaded
    },

    get answers(): readonly CachedAnswer[] {
      return kept.value.lists
    },
    /** The answers that the copy doesn't have yet. */
    get unwritten(): readonly CachedAnswer[] {
      return newAnswers(kept.value)
    },
    /** What was handed in last, on whatever phone, as far as that is known. */
    get handedIn(): AnswersById | undefined {
      return handedIn?.answers
    },
    /** What an exam has taken so far. */
    get seconds(): number {
      return kept.value.seconds ?? 0
    },

    keep(answer: CachedAnswer, seconds?: number): void {
      kept.change(entry => {
        entry.copy ??= current ?? noCopy
        if (!current) entry.unseen = [...(entry.unseen ?? []), String(answer.exam_id)]
        keepAnswer(entry.lists, answer)
        if (seconds !== undefined) entry.seconds = seconds
      })
    },

    takeBack(id: number): void {
      kept.change(entry => (entry.lists = entry.lists.filter(({ exam_id }) => exam_id !== id)))
    },

    /**
     * Takes over what the person did on other phones. Call it whenever they come to this one. Returns the seconds that
     * this adds to the clock of an exam; they are negative if it was handed in there.
     */
    catchUp(clock?: number): Promise<Reply<number>> {
      keepTime(clock)
      current = undefined
      const asked = (reading = inOrder(() => read(clock)))
      void asked.finally(() => (reading = undefined))
      return asked
    },

    /** Sends new answers at once, for work whose copy takes them one by one. */
    tell: () => inOrder(write),

    /** To be called when the person leaves the page or the app: an app in the background may never be seen again. */
    leave(clock?: number): Promise<void> {
      keepTime(clock)
      return inOrder(async () => {
        if (!isToWrite(kept.value) && !isToRemove(kept.value)) return
        // It may have answers from another phone: it is read before it is written.
        if (current || !failed(await read(clock))) await write()
      })
    },

    /** Ends an exam that has arrived after all. Another one that was begun on another phone since stays there. */
    end(): Promise<void> {
      kept.change(entry => Object.assign(entry, { lists: [], seconds: 0, unseen: [] }))
      current = undefined
      return this.leave()
    },

    /** Has `send` hand in all answers, also those from other phones if their copy comes. */
    handIn<Answer>(clock: number | undefined, send: (moreSeconds: number) => Promise<Reply<Answer>>) {
      keepTime(clock)
      isHandingIn = true
      const asked = reading
      return inOrder(async (): Promise<Reply<Answer>> => {
        const moreSeconds = current ? 0 : await goodToKnow(() => read(clock), asked)
        isHandingIn = false
        if (!isHere()) return failed(moreSeconds) ? moreSeconds : undefined
        const sending = send(failed(moreSeconds) ? 0 : moreSeconds)
        const sent = [...kept.value.lists] // `send` may have confirmed some more
        const reply = await sending
        if (failed(reply)) return reply
        kept.change(entry => {
          const lists = notArrived(entry.lists, sent)
          Object.assign(entry, { lists, seconds: 0, unseen: lists.map(({ exam_id }) => String(exam_id)) })
        })
        // The sign has changed with this hand-in, and isn't known yet.
        current &&= { ...current, sign: undefined }
        if (!failed(moreSeconds)) void inOrder(write)
        return reply
      })
    },
  }
}

export type UnfinishedWork = ReturnType<typeof unfinishedWork>
