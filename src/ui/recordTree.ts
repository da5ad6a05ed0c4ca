/** A row of a personal book, with the number of questions in it. */
interface Row {
  id: number
  total_num: number
  /** How many of them are done, where that is told. */
  done_num?: number
  isOpen?: boolean
  isSelect?: boolean
}
export interface SectionRow extends Row {
  name: string
}
export interface ChapterRow extends SectionRow {
  children?: SectionRow[]
}
/** Its chapters are loaded when they are first needed. */
export interface CourseRow extends Row {
  title: string
  children?: ChapterRow[]
}

export type RecordRow = CourseRow | ChapterRow | SectionRow

export const hasChildren = (row: { children?: unknown[] }) => Boolean(row.children?.length)
