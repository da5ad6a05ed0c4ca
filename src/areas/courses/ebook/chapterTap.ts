import type { EbookChapter } from './types'

/** A chapter opens, or one of these says why it does not. */
export type EbookTapResult = 'open' | 'buy' | 'buyOrShare'

/** What a tap on a chapter or a folder leads to. */
export function resultOfEbookTap(
  { try_num, share_status, lock_status }: EbookChapter,
  owned: boolean,
): EbookTapResult {
  if (owned || try_num > 0) return 'open'
  if (share_status === 0) return 'buy'
  return lock_status === 0 ? 'buyOrShare' : 'open'
}

/** What stands at a chapter for people who do not have the book. */
export function chapterMarks({ try_num, share_status, lock_status }: EbookChapter) {
  const canShare = share_status === 1 && lock_status === 0
  return { canShare, isLocked: canShare || (share_status !== 1 && lock_status === 0 && try_num === 0) }
}
