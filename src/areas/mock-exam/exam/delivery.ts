import type { Id } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { session, whoIsHere } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import { sameId } from '@/utils/sameId'
import { handInExam, summaryOf, type HandedIn } from '../requests'

/**
 * Hands in an exam once. One may arrive although its reply gets lost, or the app is closed before, and a paper can be
 * sat only so many times. So it is not sent anew while the service has a result that it did not have before.
 * `monthId` names the monthly exam that has the paper.
 */
export function examDelivery(id: Id, type?: string, monthId: Id = '') {
  /** The papers of which nobody knows whether they have arrived, with their newest result before. */
  const doubts = userRecord<Record<string, Id>>('mockExamDoubts', session.user?.id, () => ({}))
  const place = `${type} ${id}`
  const isStillHere = whoIsHere()
  const isInDoubt = () => place in doubts.value
  /** Nobody has been able to tell yet. */
  let isOpen = isInDoubt()

  async function newestResult(): Promise<Reply<Id>> {
    const isMonthly = type === '1'
    const reply = await summaryOf(isMonthly ? monthId : id, isMonthly, false)
    if (!isStillHere()) return undefined // and nothing is sent in another's name
    return failed(reply) ? reply : (reply.info.exam_id ?? '')
  }

  /** The result of an exam that has arrived unnoticed. */
  async function unnoticed(): Promise<{ exam_id: Id } | undefined> {
    isOpen = false
    if (!isInDoubt()) return undefined
    const exam_id = await newestResult()
    isOpen = exam_id === undefined
    return failed(exam_id) || sameId(exam_id, doubts.value[place]!) ? undefined : { exam_id }
  }

  /** Remembers what there is before anything is sent. Who refuses to tell keeps nobody from handing in. */
  async function remember(): Promise<boolean> {
    if (isInDoubt()) return true
    const newest = await newestResult()
    if (!failed(newest)) doubts.change(results => (results[place] = newest))
    return newest !== undefined
  }

  async function deliver(work: HandedIn): Promise<Reply<{ exam_id: Id }>> {
    const earlier = await unnoticed()
    if (earlier) return earlier
    if (isOpen || !(await remember())) return undefined
    const reply = await handInExam(work)
    if (reply !== undefined) return reply
    const result = await unnoticed()
    // It may still be on its way.
    isOpen = !result
    return result
  }

  return {
    /** To be asked time and again: nobody should answer on in an exam that is over. */
    hasArrived: async () => isOpen && Boolean(await unnoticed()),

    async send(work: HandedIn): Promise<Reply<{ exam_id: Id }>> {
      const reply = await deliver(work)
      if (reply !== undefined) doubts.change(results => delete results[place])
      return reply
    },
  }
}
