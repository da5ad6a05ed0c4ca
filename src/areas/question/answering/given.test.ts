import { expect, test } from 'vitest'
import { prepareToAnswer } from '../record'
import type { QuestionItem } from '../types'
import { givenAnswers } from './given'

const option = ['A', 'B', 'C'].map(value => ({ name: value, text: value, value }))
const answer = (word: string) => ({ answer: word.charAt(0), exam_id: Number(word.slice(1)) })

function page(count: number) {
  const questions = Array.from(
    { length: count },
    (_, index) => ({ id: index + 1, type: 1, answer: 'A', option: structuredClone(option) }) as QuestionItem,
  )
  prepareToAnswer(questions)
  return questions
}
const shown = (questions: QuestionItem[]) =>
  questions.map(({ chooes, answerResult }) => (chooes ? answerResult : '-')).join('')

test('what other phones have changed or handed in is seen, and what is begun here stays', () => {
  const questions = page(5)
  const given = givenAnswers()
  given.follow(questions, ['A1', 'B2', 'C3'].map(answer))
  expect([shown(questions), given.exams.length]).toEqual(['ABC--', 3])

  questions[3]!.option![2]!.isActive = true
  const changed = given.follow(questions, ['A1', 'C2', 'A4', 'A5'].map(answer))
  expect(changed.map(({ id }) => id)).toEqual([2, 3, 5])
  expect(shown(questions)).toBe('AC--A')
  expect(given.exams.map(({ id, answer }) => `${answer}${id}`)).toEqual(['C2', 'A5', 'A1'])
  expect([given.add(3, 'A'), given.add(1, 'B')]).toEqual([true, false])
})

test('what stands on another page of the same work is handed in as it is by now, or not at all', () => {
  const given = givenAnswers()
  const questions = page(2)
  const sent = (...words: string[]) => {
    const besides = words.map(answer).map(({ exam_id: id, answer }) => ({ id, answer }))
    given.follow(questions, [answer('A1')], { besides })
    return given.exams.map(({ id, answer }) => `${answer}${id}`).join()
  }
  expect([sent('B7', 'C8'), sent('A7'), sent()]).toEqual(['B7,C8,A1', 'A7,A1', 'A1'])
})

test('what the service knows already is shown, and not handed in once more', () => {
  const questions = page(2)
  const given = givenAnswers()
  given.follow(questions, [answer('A1')], { isKnown: true })
  expect([shown(questions), given.exams, given.isEmpty]).toEqual(['A-', [], false])
})
