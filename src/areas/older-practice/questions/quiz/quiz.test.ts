import { expect, test } from 'vitest'
import type { QuestionItem } from '@/areas/question'
import { longestRun } from './quiz'

/** r right, w wrong, m a wrong multiple choice, - left out. */
const questions = (marks: string) =>
  [...marks].map(mark => ({
    type: mark === 'm' ? 2 : 1,
    answer: 'A',
    answerResult: mark === 'r' ? 'A' : 'B',
    chooes: mark !== '-',
  })) as QuestionItem[]

test.each([
  ['rrwr', 2],
  ['wrrr', 3],
  ['r-r', 2],
  ['ww', 0],
  ['rmr', 3],
])('the longest run of %s is %i', (marks, run) => {
  expect(longestRun(questions(marks))).toBe(run)
})
