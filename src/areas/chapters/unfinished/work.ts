import type { CachedAnswer, ExamAnswer, Id } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { keepAnswer, notArrived } from '@/store/keptAnswers'
import { session } from '@/store/session'
import { inTurn } from '@/utils/inTurn'
import { sameId } from '@/utils/sameId'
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
  type ProgressCopy,
} from './versions'

/** Where the service keeps a copy of something that was left unfinished. */
interface CopyPlace {
  read(): Promise<Reply<{ lists?: ProgressCopy | null } | null>>
  /** What had passed by then, of work against the clock. */
  secondsIn?(copy: ProgressCopy): number
  /** `news`: those of the answers that the copy doesn't have yet. */
  write(answers: ExamAnswer[], seconds: number, news: ExamAnswer[]): Promise<Reply<unknown>>
  remove(): Promise<Reply<unknown>>
  /** Stands for all that was handed in by now, on any phone: with every hand-in it becomes another text. */
  handedIn(): Promise<Reply<string>>
}

const toSend = (answers: readonly CachedAnswer[]): ExamAnswer[] =>
  answers.map(({ exam_id: id, answer }) => ({ id, answer }))

/**
 * The one owner of somebody's unfinished work on a chapter or a paper. Every answer is on the phone at once; the service
 * has a copy for the person's other phones. Reading, writing and removing the copy and handing in wait for each other,
 * also across visits, and nothing is asked for in the name of who has signed in since.
 */
export function unfinishedWork(userId: Id | undefined, section: ExamSection, id: Id, place: CopyPlace) {
  const kept = unsubmitted(userId, section, id)
  const inOrder = <Answer>(run: () => Promise<Answer>) => inTurn(`${userId} ${section} ${id}`, run)

  /**
   * The copy as it is now; `undefined` while nobody knows. A person uses one phone at a time: until they leave this one,
   * nobody else changes it.
   */
  let current: Copy | undefined
  let isHandingIn = false
  let reading: Promise<Reply<number>> | undefined

  const isHere = () => sameId(session.user?.id ?? '', userId ?? '')
  /** Nothing is kept any more for who has left: their account may be deleted. */
  async function ask<Answer>(request: () => Promise<Reply<Answer>>): Promise<Reply<Answer>> {
    const reply = isHere() ? await request() : undefined
    return isHere() || failed(reply) ? reply : undefined
  }

  /** Joins the copy with what is kept here. Gives the seconds that this adds to the `clock` of an exam. */
  async function read(clock = 0): Promise<Reply<number>> {
    const [reply, handedIn] = await Promise.all([ask(place.read), ask(place.handedIn)])
    if (failed(reply)) return reply
    // A copy that is gone tells nothing without it.
    if (handedIn === undefined) return undefined
    const copy = reply?.lists ?? {}
    current = copyOf(answersIn(copy), place.secondsIn?.(copy), failed(handedIn) ? undefined : handedIn)
    const { lists, seconds = clock } = kept.value
    const here = lists.length ? seconds : clock
    const joined = join({ ...kept.value, seconds: here }, current, { isHandingIn })
    kept.change(entry => Object.assign(entry, joined))
    return joined.seconds - here
  }

  /**
   * Brings a copy that is known in line with what is kept here. One that has too much is removed first. Nobody who hands
   * in waits for copies that are out of date then.
   */
  async function write(): Promise<void> {
    if (isHandingIn) return
    if (isToRemove(kept.value)) {
      if (failed(await ask(place.remove))) return
      kept.change(entry => (entry.copy = noCopy))
      current &&= { ...noCopy, handedIn: current.handedIn }
    }
    if (!isToWrite(kept.value)) return
    const { lists, seconds = 0 } = kept.value
    const sent = copyOf(lists, seconds, current?.handedIn)
    const reply = await ask(() => place.write(toSend(lists), seconds, toSend(newAnswers(kept.value))))
    // Without a reply nobody knows what the copy says now.
    current = failed(reply) ? undefined : sent
    // What was removed from the phone meanwhile stays away.
    if (current && kept.value.lists.length) kept.change(entry => (entry.copy = sent))
  }

  /** Without any answer there is nothing that has begun. */
  function keepTime(seconds?: number): void {
    if (seconds !== undefined && kept.value.lists.length) kept.change(entry => (entry.seconds = seconds))
  }

  return {
    get answers(): readonly CachedAnswer[] {
      return kept.value.lists
    },
    /** Those that the service has not heard of. */
    get news(): readonly CachedAnswer[] {
      return newAnswers(kept.value)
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

    takeBack(id: Id): void {
      kept.change(entry => (entry.lists = entry.lists.filter(({ exam_id }) => !sameId(exam_id, id))))
    },

    /**
     * Takes over what the person did on other phones; to be called whenever they come to this one. Gives the seconds that
     * this adds to an exam, less than none when it was handed in there.
     */
    catchUp(clock?: number): Promise<Reply<number>> {
      keepTime(clock)
      current = undefined
      const asked = (reading = inOrder(() => read(clock)))
      void asked.finally(() => (reading = undefined))
      return asked
    },

    /** Tells the service at once what is new, where it takes answers one by one. */
    tell: () => inOrder(write),

    /** To be called when the person leaves the page or the app: an app in the background may never be seen again. */
    leave(clock?: number): Promise<void> {
      keepTime(clock)
      return inOrder(async () => {
        if (!isToWrite(kept.value) && !isToRemove(kept.value)) return
        // A copy is not written over unread.
        if (current || !failed(await read(clock))) await write()
      })
    },

    /** An exam is over that had arrived earlier. What was begun since on another phone is none of it, and stays there. */
    end(): Promise<void> {
      kept.change(entry => Object.assign(entry, { lists: [], seconds: 0, unseen: [] }))
      current = undefined
      return this.leave()
    },

    /**
     * Has `send` hand in all there is, also from other phones. Without a word about the copy nothing is sent: it may hold
     * more than this phone.
     */
    handIn<Answer>(clock: number | undefined, send: (more: number) => Promise<Reply<Answer>>) {
      keepTime(clock)
      isHandingIn = true
      // When the copy is being read already, that has to do: on a network that hangs a second try would take as long again.
      const asked = reading
      return inOrder(async (): Promise<Reply<Answer>> => {
        const more = current ? 0 : await (asked ?? read(clock))
        isHandingIn = false
        if (more === undefined || !isHere()) return failed(more) ? more : undefined
        const sent = [...kept.value.lists]
        const reply = await send(failed(more) ? 0 : more)
        if (failed(reply)) return reply
        kept.change(entry => {
          const lists = notArrived(entry.lists, sent)
          Object.assign(entry, { lists, seconds: 0, unseen: lists.map(({ exam_id }) => String(exam_id)) })
        })
        // More is handed in than when the copy was read.
        current &&= { ...current, handedIn: undefined }
        if (!failed(more)) void inOrder(write)
        return reply
      })
    },
  }
}

export type UnfinishedWork = ReturnType<typeof unfinishedWork>
