import type { PaperSummary, PartRow } from '../types'

export const questionsIn = ({ lists }: PaperSummary) =>
  lists.reduce((sum, { exam_num }) => sum + (exam_num ?? 0), 0)

/** The share of a part in its paper in per cent: with two decimals, or with all it has. */
export function shareOf({ exam_num }: PartRow, total: number, isExact = false): string {
  const share = ((exam_num ?? 0) / total) * 100 || 0
  return isExact ? String(share) : share.toFixed(2)
}
