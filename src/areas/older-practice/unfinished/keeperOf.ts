import type { CachedAnswer, Keeper } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { failed, type Reply } from '@/request'
import type { UnfinishedWork } from './unfinishedWork'

type Questions = readonly { id: number }[]

interface Options {
  /** Where the person goes on, counted from 0. */
  at(questions: Questions, answers: readonly CachedAnswer[]): number
  /** It is sat against the clock. */
  isTimed?: boolean
}

/**
 * Where to go on among so many questions: at the one that was asked for, else at the one that was answered last. Answers to
 * questions that are no longer there don't count.
 */
export function resumeAt(questions: Questions, answers: readonly CachedAnswer[], askedFor?: number): number {
  const at = questions.findIndex(({ id }) => id === askedFor)
  if (askedFor !== undefined) return Math.max(at, 0)
  const answered = new Set(answers.map(({ exam_id }) => exam_id))
  return Math.max(0, questions.filter(({ id }) => answered.has(id)).length - 1)
}

/** Has a page keep its answers as unfinished work. */
export function keeperOf(work: UnfinishedWork, { at, isTimed }: Options) {
  const clock = (seconds: number) => (isTimed ? seconds : undefined)
  /** Before the questions have come there is nothing to keep. */
  const leave = (current: unknown, seconds: number) => void (current && work.leave(clock(seconds)))
  const state = (more: Reply<number>) => {
    return { answers: work.answers, handedIn: work.handedIn, moreSeconds: failed(more) ? 0 : more }
  }
  return {
    resume(questions) {
      work.about(questions)
      return {
        answers: work.answers,
        at: at(questions, work.answers),
        seconds: isTimed ? work.seconds : undefined,
      }
    },
    async catchUp(questions, seconds) {
      const joined = state(await work.catchUp(clock(seconds)))
      if (joined.moreSeconds < 0) toast('上次的答卷已在别处提交') // the answers that stood here are gone
      return { ...joined, at: at(questions, joined.answers) }
    },
    keep: (answer, seconds) => work.keep(answer, clock(seconds)),
    takeBack: work.takeBack,
    pause: leave,
    close: leave,
    handIn: (send, { seconds }) => work.handIn(clock(seconds), more => send(state(more))),
  } satisfies Keeper
}
