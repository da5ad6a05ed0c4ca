import type { BoardEntry, BoardReply, GroupMember } from './types'

/** A line of a ranking. The person's own group stands before the others, wherever it ranks. */
interface BoardRow extends BoardEntry {
  isMine?: boolean
}

/** The rows of one page. Only the first one brings the own group. */
export function boardRows(
  { mine, lists }: BoardReply,
  page: number,
  members: readonly GroupMember[],
): BoardRow[] {
  if (!mine || page > 1) return lists
  return [{ ...mine, avatars: members.map(({ avatar }) => avatar), isMine: true }, ...lists]
}

/** All rows with their places: the service tells the own group's, the others are counted. */
export function placed(rows: readonly BoardRow[]) {
  let before = 0
  return rows.map(row => ({ ...row, place: row.isMine ? (row.rank_num ?? 0) : ++before }))
}

/** How many places are shown to be free beside the members of a group. */
export const freePlaces = (members: number) => Math.max(0, Math.min(2, 4 - members))
