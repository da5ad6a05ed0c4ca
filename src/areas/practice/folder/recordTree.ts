import {
  hasChildren,
  type ChapterRow,
  type CourseRow,
  type RecordRow,
  type SectionRow,
} from '@/ui/recordTree'

/** Ticks or clears a row and everything beneath it. */
export function mark(row: RecordRow, isSelect: boolean): void {
  row.isSelect = isSelect
  for (const child of childrenOf(row)) mark(child, isSelect)
}

/** Changes the tick of a row. The rows above, nearest first, are ticked exactly when all beneath them are. */
export function toggle(row: RecordRow, ...above: RecordRow[]): void {
  mark(row, !row.isSelect)
  for (const parent of above) parent.isSelect = childrenOf(parent).every(({ isSelect }) => isSelect)
}

const childrenOf = (row: RecordRow): RecordRow[] => (row as CourseRow | ChapterRow).children ?? []

/** What is deleted: the ticked sections, and ticked chapters without sections. */
export function selectedRows(courses: readonly CourseRow[]): SectionRow[] {
  return courses
    .flatMap(course => course.children ?? [])
    .flatMap(chapter => (hasChildren(chapter) ? chapter.children! : [chapter]))
    .filter(({ isSelect }) => isSelect)
}
