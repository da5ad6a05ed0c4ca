import { sameId } from '@/utils/sameId'
import type { BankInfo, ChapterItem } from '../types'

/** The chapter that the person practised last, unless it has been locked since. */
export const isContinued = ({ last_id }: BankInfo, { id, lock_status }: ChapterItem) =>
  sameId(last_id ?? '', id) && lock_status === 1
