import { expect, test } from 'vitest'
import type { QuestionItem } from '@/areas/question'
import { wasRight } from './answers'

test.each([
  [{ type: 1, answer: 'A', check_answer: 'A' }, true],
  [{ type: 2, answer: 'A,C', check_answer: 'C,A' }, true],
  [{ type: 3, tof: 1, answer: '', check_answer: '1' }, true],
  [{ type: 3, tof: 0, answer: '', check_answer: '1' }, false],
  [{ type: 1, answer: '' }, false],
  [{ type: 5, answer: 'x', check_answer: 'x' }, false],
])('an answer that was handed in, %j, is right: %s', (question, expected) => {
  expect(wasRight(question as QuestionItem)).toBe(expected)
})
