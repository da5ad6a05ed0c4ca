import type { MonthlyExam } from '../types'

interface MonthGroup {
  title: string
  exams: MonthlyExam[]
}

const ungrouped = '未分类'

/** The text of a title before its first "]" tells which exams belong together. */
const keyOf = ({ title }: MonthlyExam) => (title?.includes('[') ? title.split(']')[0]! : ungrouped)

/** What a title says behind the name of its group. */
const withoutGroup = ({ title }: MonthlyExam) => title?.split(']')[1] || (title ?? '')

/**
 * The monthly exams by the name in brackets that their titles may begin with. Those without a name stand under every
 * group. Where there is but one group, nobody needs its name: there are no `groups` to choose from.
 */
export function groupExams(exams: readonly MonthlyExam[]): { groups: MonthGroup[]; others: MonthlyExam[] } {
  const byKey = new Map<string, MonthlyExam[]>()
  for (const exam of exams) byKey.set(keyOf(exam), [...(byKey.get(keyOf(exam)) ?? []), exam])
  if (byKey.size < 2) return { groups: [], others: [...exams] }

  const short = (exam: MonthlyExam) => ({ ...exam, title: withoutGroup(exam) })
  const others = byKey.get(ungrouped) ?? []
  byKey.delete(ungrouped)
  return {
    groups: [...byKey].map(([key, exams]) => ({ title: key.split('[')[1]!, exams: exams.map(short) })),
    others: others.map(short),
  }
}
