import { beforeEach, expect, test, vi } from 'vitest'
import type { QuestionItem } from '@/areas/question'
import { books } from '../books'
import type { CardQuestion } from '../card'
import { loadCard } from '../cards/requests'
import { chapterAnswers } from '../chapterAnswers'
import { dailyBasics, lookingOver, memorising, sittingExam } from './keepers'

vi.mock('../cards/requests')
beforeEach(() => localStorage.clear())

const questions = [2, 3].map(id => ({ id }) as QuestionItem)
const one = { exam_id: 1, answer: 'A' }
const two = { exam_id: 2, answer: 'A' }
const three = { exam_id: 3, answer: 'A,B' }

test('an exam is one paper: what a filter hides of it is handed in as well, and nothing that has left it since', async () => {
  const answers = chapterAnswers(1, 'examination', 12)
  const hidden = { exam_id: 4, answer: '1' }
  for (const answer of [one, two, hidden]) answers.keep(answer, 5)
  const exam = sittingExam(books.chapter)(answers, {})
  const besides = [
    { id: 1, answer: 'A' },
    { id: 4, answer: '1' },
  ]
  expect(exam.resume!(questions)).toMatchObject({ besides, seconds: 5 })

  const lists = [2, 3, 4].map(id => ({ id, type: id === 4 ? 3 : 1 }) as CardQuestion)
  vi.mocked(loadCard).mockResolvedValueOnce(undefined).mockResolvedValueOnce({ lists, result_id: '' })
  expect(await exam.catchUp!(questions, 5)).toMatchObject({ besides })
  const send = vi.fn(async () => {
    answers.keep(three, 5) // chosen, and confirmed only now
    return { result_id: 7 }
  })
  await exam.handIn!(send, { questions, exams: [], seconds: 5 })
  expect(send.mock.lastCall).toMatchObject([{ besides: [{ id: 4, answer: 1 }] }])
  expect(answers.answers, 'the next exam begins without answers').toEqual([])
})

test('after starting over, memorising shows no earlier answer, whatever the service still knows', async () => {
  const answers = chapterAnswers(1, 'practice', 12)
  answers.takeOver([one, two].map(({ exam_id: id, answer }) => ({ id, done_answer: answer })))
  answers.redo([1])
  expect(await memorising(answers, {}).resume!(questions)).toEqual({
    answers: [
      { exam_id: 1, answer: '', before: ['A'] },
      { exam_id: 2, answer: 'A' },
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

test('looking an exam over ends that one, and none that was begun since', () => {
  const answers = chapterAnswers(1, 'examination', 12)
  answers.keep(one, 5)
  const later = lookingOver(answers, {})
  lookingOver(answers, {}).close!(questions[0], 0)
  expect(answers.answers).toEqual([])
  answers.keep(two, 5)
  later.close!(questions[0], 0)
  expect(answers.answers).toEqual([two])
})
