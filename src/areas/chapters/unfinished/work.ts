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
  isBehind,
  isOutdated,
  join,
  missing,
  newAnswers,
  noCopy,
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
  /** The questions as they were handed in last; `result_id` names the exam. */
  handedIn(): Promise<Reply<{ lists: { id: Id; done_answer?: string | number }[]; result_id?: Id }>>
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

  /** What the copy says is known. A person uses one phone at a time: until they leave this one, nobody changes it. */
  let isHeard = false
  /** What the person sees is being handed in, whatever the copy says. */
  let isHandingIn = false
  /** The read under way: who hands in meanwhile waits for no other. */
  let reading: Promise<Reply<number>> | undefined
  const isHere = () => sameId(session.user?.id ?? '', userId ?? '')
  /** Nothing is kept any more for who has left: their account may be deleted. */
  async function ask<Answer>(request: () => Promise<Reply<Answer>>): Promise<Reply<Answer>> {
    const reply = isHere() ? await request() : undefined
    return isHere() || failed(reply) ? reply : undefined
  }

  /**
   * That a copy is gone proves nothing: it was handed in on another phone only if there is a newer exam, or if the service
   * has each answer as it was given here. `undefined` when nobody can tell.
   */
  async function hasForgotten(answers: readonly CachedAnswer[]): Promise<boolean | undefined> {
    if (!answers.length || isHandingIn) return false
    const reply = await ask(place.handedIn)
    if (failed(reply)) return reply && true
    const { newest } = kept.value
    if (newest !== undefined && !sameId(newest, reply.result_id ?? '')) return false
    const has = new Set(reply.lists.map(({ id, done_answer }) => `${id} ${done_answer}`))
    return !answers.every(({ exam_id, answer }) => has.has(`${exam_id} ${answer}`))
  }

  /** Joins the copy with what is kept here. Gives the seconds that this adds to the `clock` of an exam. */
  async function read(clock = 0): Promise<Reply<number>> {
    const reply = await ask(place.read)
    if (failed(reply)) return reply
    const copy = reply?.lists ?? {}
    const now = copyOf(answersIn(copy), place.secondsIn?.(copy))
    const isForgotten = await hasForgotten(missing(kept.value, now))
    if (isForgotten === undefined) return undefined
    isHeard = true
    if (!reply) return 0
    const { lists, seconds = clock } = kept.value
    const here = lists.length ? seconds : clock
    const joined = join({ ...kept.value, seconds: here }, now, { keepsAll: isHandingIn || isForgotten })
    kept.change(entry => Object.assign(entry, joined))
    return joined.seconds - here
  }

  /**
   * Brings a copy that is known in line with what is kept here. What was handed in is removed first. Nobody who hands in
   * waits for copies that are out of date then.
   */
  async function write(): Promise<void> {
    if (isHandingIn) return
    if (isOutdated(kept.value)) {
      if (failed(await ask(place.remove))) return
      kept.change(entry => (entry.copy = noCopy))
    }
    if (!isBehind(kept.value)) return
    const { lists, seconds = 0 } = kept.value
    const sent = copyOf(lists, seconds)
    const reply = await ask(() => place.write(toSend(lists), seconds, toSend(newAnswers(kept.value))))
    // Without a reply nobody knows what the copy says now.
    isHeard = !failed(reply)
    // What was removed from the phone meanwhile stays away.
    if (isHeard && kept.value.lists.length) kept.change(entry => (entry.copy = sent))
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
        entry.copy ??= noCopy
        if (!isHeard) entry.unseen = [...(entry.unseen ?? []), String(answer.exam_id)]
        keepAnswer(entry.lists, answer)
        if (seconds !== undefined) entry.seconds = seconds
      })
    },

    /**
     * Takes over what the person did on other phones; to be called whenever they come to this one. Gives the seconds that
     * this adds to an exam, less than none when it was handed in there.
     */
    catchUp(clock?: number): Promise<Reply<number>> {
      keepTime(clock)
      isHeard = false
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
        if (!isBehind(kept.value) && !isOutdated(kept.value)) return
        // A copy is not written over unread.
        if (isHeard || !failed(await read(clock))) await write()
        // Answers may be changed before an exam is handed in on another phone: that there is a newer one tells.
        const known = place.secondsIn && kept.value.lists.length ? await ask(place.handedIn) : undefined
        if (!failed(known)) kept.change(entry => (entry.newest = known.result_id ?? ''))
      })
    },

    /**
     * Has `send` hand in all there is, also from other phones. Without a word about the copy nothing is sent: it may hold
     * more than this phone.
     */
    handIn<Answer>(clock: number | undefined, send: (more: number) => Promise<Reply<Answer>>) {
      keepTime(clock)
      isHandingIn = true
      const asked = reading
      return inOrder(async (): Promise<Reply<Answer>> => {
        const more = isHeard ? 0 : await (asked ?? read(clock))
        isHandingIn = false
        if (more === undefined || !isHere()) return failed(more) ? more : undefined
        const sent = [...kept.value.lists]
        const reply = await send(failed(more) ? 0 : more)
        if (failed(reply)) return reply
        kept.change(entry =>
          Object.assign(entry, { lists: notArrived(entry.lists, sent), seconds: 0, newest: undefined }),
        )
        if (!failed(more)) void inOrder(write)
        return reply
      })
    },
  }
}

export type UnfinishedWork = ReturnType<typeof unfinishedWork>
