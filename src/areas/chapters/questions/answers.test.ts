import { expect, test } from 'vitest'
import type { QuestionItem } from '@/areas/question'
import { wasRight, wentWrong } from './answers'

test.each([
  [{ type: 1, answer: 'A', check_answer: 'A' }, 'right'],
  [{ type: 2, answer: 'A,C', check_answer: 'C,A' }, 'right'],
  [{ type: 3, tof: 1, answer: '', check_answer: '1' }, 'right'],
  [{ type: 3, tof: 0, answer: '', check_answer: 1 }, 'wrong'],
  [{ type: 1, answer: 'A', check_answer: null }, 'left out'],
  [{ type: 4, answer: 'x', check_answer: '' }, 'left out'],
  [{ type: 5, answer: '', check_answer: ' ' }, 'left out'],
  [{ type: 5, answer: '', check_answer: 'x' }, 'right'],
])('an answer that was handed in, %j, is %s', (given, expected) => {
  const question = given as QuestionItem
  const went = wasRight(question) ? 'right' : wentWrong(question) ? 'wrong' : 'left out'
  expect(went).toBe(expected)
})
