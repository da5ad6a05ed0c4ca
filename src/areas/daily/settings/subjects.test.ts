import { expect, test } from 'vitest'
import { idsOf, subjectsOf, toggled } from './subjects'
import type { PlanSubject } from './types'

const rows: PlanSubject[] = (['all', 1, 2, 3] as const).map(id => ({
  id,
  name: id === 'all' ? '全部' : '护理',
  exam_num: 9,
}))

test.each<[string, number[], string]>([
  ['nothing tapped', [], 'all'],
  ['one taken out, of several with the same name', [2], '1,3'],
  ['taken out and put back to the end', [1, 2, 1], '3,1'],
  ['complete again', [1, 1], 'all'],
  ['all taken out', [0], ''],
  ['one taken out, then all', [2, 0], 'all'],
])('%s', (_, taps, ids) => {
  const chosen = taps.reduce<readonly PlanSubject[]>(
    (now, tap) => toggled(rows, now, rows[tap]!),
    subjectsOf(rows),
  )
  expect(idsOf(rows, chosen)).toBe(ids)
})
