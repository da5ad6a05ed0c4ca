import { expect, test } from 'vitest'
import { oneMore } from '@/store/sendOnce'
import { session } from '@/store/session'
import { gradeOnce } from './handIns'

test('answers changed back to those of a try that got lost are graded, too', async () => {
  session.start({ id: 1 })
  const graded: string[] = []
  const newest = oneMore(
    () => Promise.resolve(graded.length),
    count => count,
  )
  const sit = (answer: string, arrives = true) =>
    gradeOnce('exam 7', [{ id: 1, answer }], newest, () =>
      Promise.resolve(arrives ? { id: graded.push(answer) } : undefined),
    )
  await sit('C', false)
  await sit('D')
  await sit('C')
  expect(graded).toEqual(['D', 'C'])
})
