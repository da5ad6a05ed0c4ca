import { failed, isNothing, type Reply } from '@/request'
import { forgetDoubts } from '@/store/doubts'
import { sendOnce, type Look } from '@/store/sendOnce'
import { session, whoIsHere } from '@/store/session'
import { pause } from '@/utils/pause'
import type { SentAnswer } from '../types'

/** Work that is on its way to the service, by the name of the person and the work. */
const underWay = new Map<string, Promise<unknown>>()

export const isUnderWay = (work: string): boolean => underWay.has(work)

/** Waits while this work is on its way, for ten seconds at most. Answers false if it still is by then. */
export async function waitForHandIn(work: string): Promise<boolean> {
  await Promise.race([underWay.get(work), pause(10_000)])
  return !isUnderWay(work)
}

/** Sends work. Until the reply, whoever opens a page for the same work waits, and nobody sends it again. */
export async function handInOnce<Answer>(work: string, send: () => Promise<Answer>): Promise<Answer> {
  const sending = send().finally(() => underWay.delete(work))
  underWay.set(work, sending)
  return sending
}

/**
 * Has `send` hand in an exam. It is graded once, also when the reply gets lost: `newest` finds its result then. With an
 * answer that was changed since, it is another exam. Once that has arrived, the next one is new again, even with the
 * answers of a try that got lost.
 */
export async function gradeOnce<Answer>(
  work: string,
  exams: readonly SentAnswer[],
  newest: Look<number>,
  send: () => Promise<Reply<Answer>>,
): Promise<Reply<Answer | number>> {
  const isStillHere = whoIsHere()
  // After a restart, or behind another filter, the same answers come in another order.
  const answers = exams.map(({ id, answer }) => `${id} ${answer}`).sort()
  // What a guest has in doubt goes to the account they sign in to, which may have a newer result of its own.
  const attempt = `${work} of ${session.user?.id} ${JSON.stringify(answers)}`
  const reply = await sendOnce(attempt, newest, async () => {
    const graded = await send()
    // An answer that doesn't name the exam is as good as lost.
    return isNothing(graded) ? undefined : graded
  })
  if (!failed(reply) && isStillHere()) forgetDoubts(work)
  return reply
}
