import type { VideoChapter, VideoCourse } from '../types'

export interface Section {
  no: number
  name: string
  chapters: VideoChapter[]
}

/** The chapters in their sections; nothing for a course that has none. */
export function sectionsOf(chapters: readonly VideoChapter[]): Section[] | undefined {
  if (!chapters[0]?.section_no) return undefined
  const sections = new Map<number, Section>()
  for (const chapter of chapters) {
    const no = chapter.section_no ?? 0
    const section = sections.get(no) ?? { no, name: chapter.section_name ?? '', chapters: [] }
    section.chapters.push(chapter)
    sections.set(no, section)
  }
  return [...sections.values()]
}

export const studiedRate = ({ view_rate }: VideoChapter) => (Number(view_rate) || 0).toFixed(2)

/** How many lessons can be tried; 0 for whoever has the chapter already. */
export function trialsOf(chapter: VideoChapter, course: VideoCourse): number {
  const { try_num = 0, lock_status, node_type } = chapter
  if (!try_num || course.buy_status || lock_status !== 0) return 0
  return node_type === 1 ? try_num : 1
}
