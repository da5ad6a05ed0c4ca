import { sameId } from '@/utils/sameId'
import type { BankInfo, ChapterItem } from '../types'

/** The chapter that the person practised last, unless it has been locked since. */
export const isContinued = ({ last_id }: BankInfo, { id, lock_status }: ChapterItem) =>
  sameId(last_id ?? '', id) && lock_status === 1

export interface Section {
  no: number
  name: string
  chapters: ChapterItem[]
}

/** The sections of a bank, in the order of their first chapters; none in a bank whose first chapter is in none. */
export function sectionsOf(chapters: readonly ChapterItem[]): Section[] {
  const sections = new Map<number, Section>()
  if (!chapters[0]?.section_no) return []
  for (const chapter of chapters) {
    const no = chapter.section_no ?? 0
    const section = sections.get(no) ?? { no, name: chapter.section_name ?? '', chapters: [] }
    section.chapters.push(chapter)
    sections.set(no, section)
  }
  return [...sections.values()]
}
