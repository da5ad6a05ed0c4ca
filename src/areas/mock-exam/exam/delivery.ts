import type { Id } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { session } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import { sameId } from '@/utils/sameId'
import { handInExam, summaryOf, type HandedIn } from '../requests'

/**
 * Hands in an exam once. One may arrive although its reply gets lost, or the app is closed before, and a paper can be
 * sat only so many times. So it is not sent anew while the service has a result that it did not have before.
 */
export function examDelivery(id: Id, type?: string) {
  /** The papers of which nobody knows whether they have arrived, with their newest result before. */
  const doubts = userRecord<Record<string, Id>>('mockExamDoubts', session.user?.id, () => ({}))
  const place = `${type} ${id}`
  const settle = () => doubts.change(results => delete results[place])

  async function newestResult(): Promise<Reply<Id>> {
    const reply = await summaryOf(id, type === '1')
    return failed(reply) ? reply : (reply.info.exam_id ?? '')
  }
  const atFirst = newestResult()

  /** The result of an exam that arrived unnoticed; "" when there is none. */
  async function unnoticed(): Promise<Reply<Id>> {
    const known = doubts.value[place]
    if (known === undefined) return ''
    const newest = await newestResult()
    return !failed(newest) && sameId(newest, known) ? '' : newest
  }

  return {
    async hasArrived(): Promise<boolean> {
      const result = await unnoticed()
      return !failed(result) && result !== ''
    },

    async send(work: HandedIn): Promise<Reply<{ exam_id: Id }>> {
      const exam_id = await unnoticed()
      if (failed(exam_id)) return exam_id
      if (exam_id !== '') {
        settle()
        return { exam_id }
      }
      const known = await atFirst
      if (!failed(known)) doubts.change(results => (results[place] ??= known))
      const reply = await handInExam(work)
      // Only the service's own words tell that it has refused.
      if (!failed(reply) || reply?.msg) settle()
      return reply
    },
  }
}
