import { expect, test } from 'vitest'
import { groupExams } from './monthGroups'

const exams = (...titles: string[]) => titles.map((title, id) => ({ id, title, icon: '', exam_status: 1 }))

test('monthly exams are grouped by the name in brackets, and those without one stand under every group', () => {
  const cases: [string[], Record<string, string[]>[], string[]][] = [
    [['[A]x', '[B]y', '[A]z', 'w'], [{ A: ['x', 'z'] }, { B: ['y'] }], ['w']],
    [['w', '[A]x'], [{ A: ['x'] }], ['w']],
    [['[A]x', '[A]y'], [], ['[A]x', '[A]y']],
    [['p[A]x', 'q[A]y'], [{ A: ['x'] }, { A: ['y'] }], []],
    [['[A]x]z', '[A]', '[B'], [{ A: ['x', '[A]'] }, { B: ['[B'] }], []],
    [[], [], []],
  ]
  for (const [titles, groups, others] of cases) {
    const found = groupExams(exams(...titles))
    const titlesOf = (list: { title: string }[]) => list.map(({ title }) => title)
    expect(found.groups.map(({ title, exams }) => ({ [title]: titlesOf(exams) }))).toEqual(groups)
    expect(titlesOf(found.others)).toEqual(others)
  }
})
