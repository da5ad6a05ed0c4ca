import type { Id } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { session, whoIsHere } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import { sameId } from '@/utils/sameId'
import { examResult, handInExam, summaryOf, type SentExam } from '../requests'

/** Kept while nobody knows whether an exam has arrived. */
interface Doubt {
  /** The newest result before it was sent. */
  before: Id
  /** The candidate's number that it was sent with. */
  number: string
}

/** What a sent exam has come to: its result, if it is there. "unknown": nobody has said. */
type Outcome = { exam_id: Id } | 'notThere' | 'unknown'
const isThere = (outcome: Outcome): outcome is { exam_id: Id } => typeof outcome === 'object'

const isOtherNumber = (one: string, other: string) => one !== other && Number(one) !== Number(other)

/**
 * Hands in an exam exactly once, as a paper can be sat only so many times. An exam may have arrived although its reply got
 * lost or the app was closed: the service then has a newer result than before, and the exam isn't sent again. `monthId` is
 * the monthly exam that the paper belongs to.
 */
export function examDelivery(id: Id, type?: string, monthId: Id = '') {
  const doubts = userRecord<Record<string, Doubt>>('mockExamsInDoubt', session.user?.id, () => ({}))
  const place = `${type} ${id}${monthId && ` ${monthId}`}`
  const isStillHere = whoIsHere()
  const isInDoubt = () => place in doubts.value
  /** What the attempts before have come to. */
  let earlier: Outcome = isInDoubt() ? 'unknown' : 'notThere'

  async function newestResult(): Promise<Reply<Id>> {
    const isMonthly = type === '1'
    const reply = await summaryOf(isMonthly ? monthId : id, isMonthly, false)
    if (!isStillHere()) return undefined // and nothing is sent in another's name
    return failed(reply) ? reply : (reply.info.exam_id ?? '')
  }

  /**
   * Whether a result belongs to another exam, sat on another phone: the candidate has another number there. `undefined` if
   * there was no reply.
   */
  async function isOfAnother(exam_id: Id, number: string): Promise<boolean | undefined> {
    const reply = await examResult(exam_id, false)
    if (failed(reply)) return reply ? false : undefined
    const { admission_number } = reply.info
    return Boolean(admission_number && number) && isOtherNumber(String(admission_number), number)
  }

  async function look(): Promise<Outcome> {
    if (!isInDoubt()) return 'notThere'
    const { before, number } = doubts.value[place]!
    const exam_id = await newestResult()
    if (exam_id === undefined) return 'unknown'
    if (failed(exam_id) || sameId(exam_id, before)) return 'notThere'
    const isOther = await isOfAnother(exam_id, number)
    if (isOther === undefined) return 'unknown'
    if (!isOther) return { exam_id }
    doubts.change(all => (all[place] = { before: exam_id, number }))
    return 'notThere'
  }

  async function hasArrived(): Promise<boolean> {
    if (isThere(earlier)) return true
    const found = await look()
    if (!isThere(earlier)) earlier = found // another look may have found it meanwhile
    return isThere(earlier)
  }

  /** Remembers the newest result before the exam is sent. If the service refuses to tell it, the exam is sent all the same. */
  async function remember(number: string): Promise<boolean> {
    if (isInDoubt()) return true
    const before = await newestResult()
    if (!failed(before)) doubts.change(all => (all[place] = { before, number }))
    return before !== undefined
  }

  async function deliver(work: SentExam): Promise<Reply<{ exam_id: Id }>> {
    await hasArrived()
    if (isThere(earlier)) return earlier
    if (earlier === 'unknown' || !(await remember(work.admission_number))) return undefined
    const reply = await handInExam(work)
    if (reply !== undefined) return reply
    const found = await look()
    earlier = isThere(found) ? found : 'unknown' // it may still be on its way
    return isThere(found) ? found : undefined
  }

  return {
    /** The id of this exam's newest result, on whatever phone it was sat; "" if there is none. */
    newestResult,

    /** Whether an earlier attempt has arrived although its reply got lost. */
    hasArrived,

    /** Whether the service has yet to say what has become of an earlier attempt. */
    isUnanswered: () => earlier === 'unknown',

    /** Call it every few seconds, so that nobody goes on answering in an exam that has arrived. */
    isOver: async () => earlier !== 'notThere' && (await hasArrived()),

    async send(work: SentExam): Promise<Reply<{ exam_id: Id }>> {
      const reply = await deliver(work)
      if (reply === undefined) return undefined
      doubts.change(all => delete all[place])
      earlier = 'notThere'
      return reply
    },
  }
}

export type ExamDelivery = ReturnType<typeof examDelivery>
