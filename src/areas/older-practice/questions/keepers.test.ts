import { beforeEach, expect, test } from 'vitest'
import type { QuestionItem } from '@/areas/question'
import { session } from '@/store/session'
import { keptHere } from './keepers'

beforeEach(() => {
  localStorage.clear()
  session.start({ id: 7 })
})

test('a quiz that was left goes on where it was, until it has been handed in', async () => {
  const questions = [1, 2, 3].map(id => ({ id }) as QuestionItem)
  const visit = () => keptHere('lesson quiz 12')
  const handIn = (reply?: object) => visit().handIn!(async () => reply, { questions, exams: [], seconds: 40 })
  visit().keep!({ exam_id: 1, answer: 'A' }, 8)
  visit().keep!({ exam_id: 2, answer: 'B' }, 31)
  await handIn(undefined)
  const answers = [
    { exam_id: 1, answer: 'A' },
    { exam_id: 2, answer: 'B' },
  ]
  expect(visit().resume!(questions)).toEqual({ answers, at: 1, seconds: 31 })
  await handIn({})
  expect(visit().resume!(questions)).toEqual({ answers: [], at: 0, seconds: 0 })
})

test('a quiz that was begun as a guest goes on in the account, beside what was answered there', () => {
  const visit = () => keptHere('lesson quiz 12')
  visit().keep!({ exam_id: 1, answer: 'A' }, 8)
  session.start({ id: 5, tourist: 1 })
  visit().keep!({ exam_id: 2, answer: 'B' }, 9)
  session.start({ id: 7 })
  expect(visit().resume!([]).answers.map(({ answer }) => answer)).toEqual(['A', 'B'])
})

test('what is answered while a quiz is handed in waits for the next time', async () => {
  const keeper = keptHere('lesson quiz 12')
  const late = { exam_id: 2, answer: 'B' }
  keeper.keep!({ exam_id: 1, answer: 'A' }, 8)
  const send = async () => (keeper.keep!(late, 9), {})
  await keeper.handIn!(send, { questions: [], exams: [], seconds: 8 })
  expect(keeper.resume!([]).answers).toEqual([late])
})
