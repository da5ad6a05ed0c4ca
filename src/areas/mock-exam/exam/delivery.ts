import { failed, type Reply } from '@/request'
import { isInDoubt, notedInDoubt, noteInDoubt } from '@/store/doubts'
import { hasArrived, oneMore, sendOnce } from '@/store/sendOnce'
import { session } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import { examResult, handInExam, summaryOf, type SentExam } from '../requests'

/** Earlier versions of the app kept exams in doubt in a record of their own: takes what it has of this exam over. */
function takeOver(name: string, place: string): void {
  type Doubts = Record<string, { before: number | string; number: string }>
  const earlier = userRecord<Doubts>('mockExamsInDoubt', session.user?.id, () => ({}))
  const doubt = earlier.value[place]
  if (!doubt) return
  noteInDoubt(name, doubt.number, Number(doubt.before))
  earlier.change(all => delete all[place])
}

const isOtherNumber = (one: string, other: string) => one !== other && Number(one) !== Number(other)

/**
 * Hands in an exam exactly once, whatever was changed between two attempts: a paper can be sat only so many times.
 * `monthId` is the monthly exam that the paper belongs to.
 */
export function examDelivery(id: number, type?: string, monthId?: number) {
  // What a guest has in doubt goes to the account they sign in to, which may have a newer result of its own.
  const name = `mock exam ${type} ${id} ${monthId} of ${session.user?.id}`
  takeOver(name, [type, id, monthId].filter(part => part !== undefined).join(' '))
  /** Until the service says that it hasn't, or `send` has its result. */
  let mayHaveArrived = isInDoubt(name)
  /** The newest result, as it was told last. */
  let newest: number | undefined

  async function newestResult(): Promise<Reply<number>> {
    const reply = await summaryOf(monthId ?? id, type === '1', false)
    return failed(reply) ? reply : (newest = reply.info.exam_id || 0)
  }

  /** The newest result, unless it is of another exam, sat on another phone: the candidate has another number there. */
  async function ownResult(): Promise<Reply<number>> {
    // Before an exam is sent, what was told when it began will do: thousands may be handing in, and nobody waits for a look.
    if (newest !== undefined && !isInDoubt(name)) return newest
    const exam_id = await newestResult()
    const number = notedInDoubt(name) as string | undefined
    if (failed(exam_id) || !exam_id || !number) return exam_id
    const reply = await examResult(exam_id, false)
    if (reply === undefined) return undefined
    const theirs = failed(reply) ? undefined : reply.info.admission_number
    return theirs && isOtherNumber(String(theirs), number) ? 0 : exam_id
  }
  const look = { ...oneMore(ownResult, exam_id => exam_id), isOnlyOne: true }

  async function lookAgain(): Promise<boolean> {
    const answer = await hasArrived(name, look)
    mayHaveArrived = answer !== false
    return answer === true
  }

  return {
    /** The id of this exam's newest result, on whatever phone it was sat; 0 if there is none. */
    newestResult,

    /** Whether an earlier attempt has arrived although its reply got lost. */
    hasArrived: lookAgain,

    /** Whether it may have, as far as is known. */
    mayHaveArrived: () => mayHaveArrived,

    /** Call it every few seconds, so that nobody goes on answering in an exam that has arrived. */
    isOver: async () => mayHaveArrived && (await lookAgain()),

    async send(work: SentExam): Promise<Reply<{ exam_id: number }>> {
      const reply = await sendOnce(name, look, () => {
        noteInDoubt(name, work.admission_number)
        return handInExam(work)
      })
      mayHaveArrived = isInDoubt(name) // it may still be on its way
      return typeof reply === 'number' ? { exam_id: reply } : reply
    },
  }
}

export type ExamDelivery = ReturnType<typeof examDelivery>
