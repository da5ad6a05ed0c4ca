import { beforeEach, expect, test } from 'vitest'
import { session } from '@/store/session'
import { forgetSimilar, unsubmitted } from './examCache'
import { copyOf, join } from './versions'

beforeEach(() => localStorage.clear())

const answer = { answer: 'A', exam_id: 1 }
const stored = () => JSON.parse(localStorage.getItem('examCache7')!)

test('every section finds its entry by its own id, be it stored as text, and leaves the others alone', () => {
  const practice = [{ chapter_id: '12', lists: [{ answer: 'A', exam_id: '1' }] }]
  localStorage.setItem('examCache7', JSON.stringify({ practice }))
  for (const [section, id] of [
    ['practice', 13],
    ['monthExam', 'exam 12'],
    ['similarExams', 12],
  ] as const)
    unsubmitted(7, section, id).keep(answer)
  const chapter = unsubmitted(7, 'practice', 12)
  chapter.keep({ answer: 'B', exam_id: 1 })
  expect(stored()).toEqual({
    practice: [
      { chapter_id: 12, lists: [{ answer: 'B', exam_id: 1 }] },
      { chapter_id: 13, lists: [answer] },
    ],
    examination: [],
    monthExam: [{ chapter_id: 'exam 12', lists: [answer] }],
    similarExams: [{ fatherID: 12, lists: [answer] }],
    intensiveTraining: [],
  })

  chapter.change(entry => (entry.lists = []))
  forgetSimilar(7)
  expect(stored()).toMatchObject({
    practice: [{ chapter_id: 13 }],
    monthExam: [{ chapter_id: 'exam 12' }],
    similarExams: [],
  })
})

test("a guest's answers are the newer ones of the account that they sign in to", () => {
  const exam = (userId: number) => unsubmitted(userId, 'examination', 12)
  const copy = copyOf([answer, { answer: 'A', exam_id: 2 }], 300)
  exam(7).change(entry => Object.assign(entry, { lists: [answer], seconds: 300, copy }))
  session.start({ id: 5, tourist: 1 })
  exam(5).change(entry =>
    Object.assign(entry, { lists: [{ answer: 'C', exam_id: 1 }], seconds: 40, copy: copyOf([], 40) }),
  )
  session.start({ id: 7 })
  const { lists, seconds } = join(exam(7).value, copy)
  expect([lists.map(({ answer }) => answer), seconds]).toEqual([['C'], 300])
  expect(exam(5).value.lists).toEqual([])
})
