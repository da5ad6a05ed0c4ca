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

test('an exam whose answer says nothing is not graded again when its answers come in another order', async () => {
  session.start({ id: 2 })
  let graded = 0
  const looks = [0, undefined, undefined, 1]
  const newest = oneMore(
    () => Promise.resolve(looks.shift()),
    count => count,
  )
  const exams = [
    { id: 1, answer: 'A' },
    { id: 2, answer: 1 },
  ]
  const send = async () => (graded++ ? null : [])
  expect(await gradeOnce('exam 7', exams, newest, send)).toBeUndefined()
  expect(await gradeOnce('exam 7', [{ id: 2, answer: '1' }, exams[0]!], newest, send)).toBe(1)
  expect(graded).toBe(1)
})

test('what a guest has sent in vain is graded for the account they sign in to, whatever exams that has sat before', async () => {
  session.start({ id: 3, tourist: 1 })
  const looks = [0, undefined, undefined]
  const newest = oneMore(
    () => Promise.resolve(looks.length ? looks.shift() : 4),
    count => count,
  )
  const exams = [{ id: 1, answer: 'A' }]
  expect(await gradeOnce('exam 7', exams, newest, async () => undefined)).toBeUndefined()
  session.start({ id: 4 })
  expect(await gradeOnce('exam 7', exams, newest, async () => ({ id: 5 }))).toEqual({ id: 5 })
})
