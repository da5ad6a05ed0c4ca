import { session } from '@/store/session'

interface Said {
  id?: number
  content: string
  /** The author. Missing in lists of the person's own texts, and where authors have only a `nickname`. */
  member_id?: number
  nickname?: string
}

interface Rows {
  list?: readonly Said[]
  lists?: readonly Said[]
}

/** For `oneMore`: how many rows of a list have this text. */
export const saying = (text: string) => (rows: Rows | null) =>
  (rows?.list ?? rows?.lists ?? []).filter(({ content }) => content === text).length

/** Whether the person is the author. */
export function isOwn({ member_id, nickname }: Said): boolean {
  const { user } = session
  return member_id === undefined ? nickname === user?.nickname : member_id === user?.id
}

/** For `oneMore`: the person's newest row with this text, in a list where others write, too. */
export const ownRow = <Row extends Said>(rows: readonly Row[] | null | undefined, text: string) =>
  rows
    ?.filter(row => row.content === text.trim() && isOwn(row))
    .reduce<Row | undefined>((newest, row) => (newest && newest.id! > row.id! ? newest : row), undefined)
