import { expect, test } from 'vitest'
import type { QuestionItem } from '@/areas/question'
import { judgeTraining } from './training'

test('right answers name the questions that they train; a short answer never does', () => {
  const questions = [
    { id: 1, type: 1, answer: 'B', exam_id: 11 },
    { id: 2, type: 2, answer: 'A,C', exam_id: 12 },
    { id: 3, type: 3, answer: '', tof: 0, exam_id: 13 },
    { id: 4, type: 5, answer: '', exam_id: 14 },
  ] as QuestionItem[]
  const answers = [
    { id: 3, answer: '0' },
    { id: 1, answer: 'A' },
    { id: 2, answer: 'A,C' },
    { id: 4, answer: '一' },
    { id: 4, answer: '二' },
  ]
  const { exams, learned } = judgeTraining(questions, answers)
  expect(exams.map(({ id, error }) => `${id} ${error}`)).toEqual([
    '3 false',
    '1 true',
    '2 false',
    '4 true',
    '4 true',
  ])
  expect(learned).toEqual([13, 12])
})
