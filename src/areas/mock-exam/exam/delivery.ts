import type { Id } from '@/areas/question'
import { failed, type Reply } from '@/request'
import { session, whoIsHere } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import { sameId } from '@/utils/sameId'
import { examResult, handInExam, summaryOf, type HandedIn } from '../requests'

/** An exam of which nobody knows whether it has arrived. */
interface Doubt {
  /** The newest result before it was sent. */
  before: Id
  /** The candidate's number that it was sent with. */
  number: string
}

const isOtherNumber = (one: string, other: string) => one !== other && Number(one) !== Number(other)

/**
 * Hands in an exam once. One may arrive although its reply gets lost, or the app is closed before, and a paper can be
 * sat only so many times. So it is not sent anew while the service has a result of it that it did not have before.
 * `monthId` names the monthly exam that has the paper.
 */
export function examDelivery(id: Id, type?: string, monthId: Id = '') {
  const doubts = userRecord<Record<string, Doubt>>('mockExamsInDoubt', session.user?.id, () => ({}))
  const place = `${type} ${id}`
  const isStillHere = whoIsHere()
  const isInDoubt = () => place in doubts.value
  /** It may have arrived: nobody has been able to tell yet, or it is known since a moment. */
  let isOpen = isInDoubt()
  /** The result of an exam that has arrived unnoticed. */
  let unnoticed: { exam_id: Id } | undefined

  async function newestResult(): Promise<Reply<Id>> {
    const isMonthly = type === '1'
    const reply = await summaryOf(isMonthly ? monthId : id, isMonthly, false)
    if (!isStillHere()) return undefined // and nothing is sent in another's name
    return failed(reply) ? reply : (reply.info.exam_id ?? '')
  }

  /** Whoever has sat an exam of its own on another phone did so with another number. */
  async function isOfAnother(exam_id: Id, number: string): Promise<boolean | undefined> {
    const reply = await examResult(exam_id, false)
    if (failed(reply)) return reply && false
    const { admission_number: its } = reply.info
    return Boolean(its && number) && isOtherNumber(String(its), number)
  }

  async function look(): Promise<void> {
    isOpen = false
    if (!isInDoubt()) return
    const { before, number } = doubts.value[place]!
    const exam_id = await newestResult()
    isOpen = exam_id === undefined
    if (failed(exam_id) || sameId(exam_id, before)) return
    const isOther = await isOfAnother(exam_id, number)
    isOpen = !isOther
    if (isOther) doubts.change(all => (all[place] = { before: exam_id, number }))
    else if (isOther === false) unnoticed = { exam_id }
  }

  async function hasArrived(): Promise<boolean> {
    if (!unnoticed) await look()
    return Boolean(unnoticed)
  }

  /** Remembers what there is before anything is sent. Who refuses to tell keeps nobody from handing in. */
  async function remember(number: string): Promise<boolean> {
    if (isInDoubt()) return true
    const before = await newestResult()
    if (!failed(before)) doubts.change(all => (all[place] = { before, number }))
    return before !== undefined
  }

  async function deliver(work: HandedIn): Promise<Reply<{ exam_id: Id }>> {
    if (await hasArrived()) return unnoticed
    if (isOpen || !(await remember(work.admission_number))) return undefined
    const reply = await handInExam(work)
    if (reply !== undefined) return reply
    await look()
    isOpen = true // it may still be on its way
    return unnoticed
  }

  return {
    /** Whether it had arrived before anybody knew. */
    hasArrived,

    /** To be asked time and again: nobody should answer on in an exam that is over. */
    isOver: async () => isOpen && (await hasArrived()),

    async send(work: HandedIn): Promise<Reply<{ exam_id: Id }>> {
      const reply = await deliver(work)
      if (reply === undefined) return undefined
      doubts.change(all => delete all[place])
      unnoticed = undefined
      isOpen = false
      return reply
    },
  }
}
