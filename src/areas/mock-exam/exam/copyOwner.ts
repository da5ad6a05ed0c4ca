import { session } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import type { CandidateTicket } from '../entry/ticket'

/** The service may drop leading zeros. */
const seatText = ({ kaohao, cc, ss }: CandidateTicket) => [Number(kaohao), Number(cc), ss].join(' ')

/**
 * A paper may be sat in several exams, that of its set and monthly ones, and the service has one copy for all of them.
 * The copy doesn't name its exam, but it has the candidate's seat, which is drawn anew for each: by that the phone
 * knows the copy of an exam that was begun here.
 */
export function copyOwner(exam: string, paperId: number) {
  const begun = userRecord<Record<string, { exam: string; seat: string }>>(
    'mockExamsBegun',
    session.user?.id,
    () => ({}),
  )
  return {
    /** To be called while there is no copy: the next one will have this seat. */
    begin: (ticket: CandidateTicket) =>
      begun.change(all => (all[paperId] = { exam, seat: seatText(ticket) })),

    isAnother(ticket: CandidateTicket): boolean {
      const known = begun.value[paperId]
      return known?.seat === seatText(ticket) && known.exam !== exam
    },
  }
}
