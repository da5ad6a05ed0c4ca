interface Sectioned {
  /** 0 or missing in a course without sections. */
  section_no?: number
  section_name?: string
}

interface Section<Chapter> {
  no: number
  name: string
  chapters: Chapter[]
}

/** The chapters of a course by their sections. There are none if the first chapter stands in none. */
export function sectionsOf<Chapter extends Sectioned>(chapters: readonly Chapter[]): Section<Chapter>[] {
  const sections = new Map<number, Section<Chapter>>()
  if (!chapters[0]?.section_no) return []
  for (const chapter of chapters) {
    const no = chapter.section_no ?? 0
    const section = sections.get(no) ?? { no, name: chapter.section_name ?? '', chapters: [] }
    section.chapters.push(chapter)
    sections.set(no, section)
  }
  return [...sections.values()]
}
