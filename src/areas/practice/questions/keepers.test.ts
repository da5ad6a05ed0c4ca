import { beforeEach, expect, test } from 'vitest'
import type { QuestionItem } from '@/areas/question'
import { chapterAnswers } from '../chapterAnswers'
import { dailyBasics, lookingOver, memorising, sittingExam } from './keepers'

beforeEach(() => localStorage.clear())

const questions = [2, 3].map(id => ({ id }) as QuestionItem)
const one = { exam_id: 1, answer: 'A' }
const two = { exam_id: 2, answer: 'A' }

test('an exam is one paper: what a filter hides of it is handed in as well', async () => {
  const answers = chapterAnswers(1, 'examination', 12)
  for (const answer of [one, two]) answers.keep(answer, 5)
  expect(await sittingExam(answers, {}).resume!(questions)).toMatchObject({ besides: [one], seconds: 5 })
})

test('who started over sees no earlier answer while memorising, whatever the service still knows', async () => {
  const answers = chapterAnswers(1, 'practice', 12)
  answers.takeOver([one, two].map(({ exam_id: id, answer }) => ({ id, done_answer: answer })))
  answers.redo([1])
  expect(await memorising(answers, {}).resume!(questions)).toEqual({
    answers: [
      { exam_id: 1, answer: '', before: ['A'] },
      { exam_id: '2', answer: 'A' },
    ],
  })
})

test('a set of today goes on at its first open question, with its time, unless it is started over', async () => {
  const open = (type: string) => dailyBasics(chapterAnswers(1, 'examination', null), { type })
  open('0').pause!(questions[0]!, 9)
  expect(await open('0').resume!(questions)).toEqual({ answers: [], at: 0, seconds: 0 })
  open('0').keep!(two, 60)
  open('0').pause!(questions[1]!, 65)
  expect(await open('0').resume!(questions)).toEqual({ answers: [two], at: 1, seconds: 65 })
  expect(await open('1').resume!(questions)).toEqual({ answers: [], at: 0, seconds: 0 })
})

test('who looks an exam over ends that one, and none that they have begun since', () => {
  const answers = chapterAnswers(1, 'examination', 12)
  answers.keep(one, 5)
  const later = lookingOver(answers, {})
  lookingOver(answers, {}).close!(questions[0], 0)
  expect(answers.answers).toEqual([])
  answers.keep(two, 5)
  later.close!(questions[0], 0)
  expect(answers.answers).toEqual([two])
})
