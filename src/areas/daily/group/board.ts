import type { BoardEntry, BoardReply, GroupMember } from './types'

/** A line of a ranking, with its place. The person's own group stands before the others, wherever it ranks. */
export interface BoardRow extends BoardEntry {
  place: number
  isMine?: boolean
}

/** The rows of one page of so many. Only the first one brings the own group. */
export function boardRows(
  { mine, lists }: BoardReply,
  page: number,
  members: readonly GroupMember[],
  limit = 10,
): BoardRow[] {
  const rows = (lists ?? []).map((entry, index) => ({ ...entry, place: (page - 1) * limit + index + 1 }))
  if (!mine || page > 1) return rows
  const avatars = members.map(({ avatar }) => avatar)
  return [{ ...mine, avatars, place: mine.rank_num ?? 0, isMine: true }, ...rows]
}

/** How many places are shown to be free beside the members of a group. */
export const freePlaces = (members: number) => Math.max(0, Math.min(2, 4 - members))
