import { session } from '@/store/session'
import { sameId } from '@/utils/sameId'

interface Said {
  content: string
  /** Who has said it; missing where everything in a list is the person's own, or where authors have only names. */
  member_id?: number | string
  nickname?: string
}

interface Rows {
  list?: readonly Said[] | null
  lists?: readonly Said[] | null
}

/** Finds a text that becomes a row of a list: how many there say the same. */
export const saying = (text: string) => (rows: Rows | null) =>
  (rows?.list ?? rows?.lists ?? []).filter(({ content }) => content === text).length

/** Whether the person has said it. */
export function isOwn({ member_id, nickname }: Said): boolean {
  const { user } = session
  return member_id === undefined ? nickname === user?.nickname : sameId(member_id, user?.id ?? '')
}

/** Finds it where others write, too: the person's own row. */
export const ownRow = <Row extends Said>(rows: readonly Row[] | null | undefined, text: string) =>
  rows?.find(row => row.content === text.trim() && isOwn(row))
