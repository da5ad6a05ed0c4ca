import { storage } from '@/phone/storage'
import { random_nunber } from '@/utils/random'

/** The admission ticket of whoever sits mock exams on this phone. It serves until they sign in anew. */
export interface CandidateTicket {
  /** Its number. */
  kaohao: string
  /** The shift, in two digits, and the numeral of the room: drawn for each exam. */
  cc?: string
  ss?: string
}

declare module '@/phone/storage' {
  interface StoredValues {
    exam_info: CandidateTicket
  }
}

export const ticket = {
  get value(): CandidateTicket | undefined {
    return storage.get('exam_info')
  },
  signIn: (kaohao: string) => storage.set('exam_info', { kaohao }),
  signOut: () => storage.remove('exam_info'),

  /** Takes the seat that was drawn for the exam that begins. */
  takeSeat(seat: Required<Pick<CandidateTicket, 'cc' | 'ss'>>): void {
    storage.set('exam_info', { kaohao: '', ...this.value, ...seat })
  },
}

export const numerals = ['一', '二', '三', '四', '五'] as const

export const drawRoom = () => numerals[Math.floor(Number(random_nunber(1)) / 2)]!

/** There is no shift 00. */
export const drawShift = () => {
  const shift = random_nunber(2)
  return shift === '00' ? '01' : shift
}
