import type { Id } from '@/areas/question'

/** A row of the tree, with how many questions of the book lie beneath it. */
interface Row {
  id: Id
  total_num: number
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

export type Parent = CourseRow | ChapterRow

export const hasChildren = ({ children }: Parent) => Boolean(children?.length)

/** Ticks or clears a row and everything beneath it. */
export function mark(row: Row & { children?: Row[] }, isSelect: boolean): void {
  row.isSelect = isSelect
  for (const child of row.children ?? []) mark(child, isSelect)
}

/** Changes the tick of a row. The rows above, nearest first, are ticked exactly when all beneath them are. */
export function toggle(row: Row, ...above: Parent[]): void {
  mark(row, !row.isSelect)
  for (const parent of above) parent.isSelect = parent.children!.every(({ isSelect }) => isSelect)
}

/** The ticked rows that open a card: sections, and chapters without any. A course alone stands for nothing. */
export function selectedRows(courses: readonly CourseRow[]): SectionRow[] {
  return courses
    .flatMap(course => course.children ?? [])
    .flatMap(chapter => (hasChildren(chapter) ? chapter.children! : [chapter]))
    .filter(({ isSelect }) => isSelect)
}
