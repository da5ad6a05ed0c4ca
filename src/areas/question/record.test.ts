import { describe, expect, test } from 'vitest'
import { shapeOf } from './questionTypes'
import {
  answeredRight,
  confirmAnswer,
  forService,
  markOption,
  prepareToAnswer,
  prepareToReview,
  reopenAnswer,
  restoreAnswers,
  shortCount,
  showAnswers,
  stars,
  tapOption,
} from './record'
import type { QuestionItem, QuestionType } from './types'

function question(type: QuestionType, answer = '', more: Partial<QuestionItem> = {}): QuestionItem {
  const option = ['A', 'B', 'C', 'D'].map(letter => ({ name: letter, text: `选项${letter}`, value: letter }))
  return { id: 7, sort: 1, type, name: '题干', answer, option: type < 3 ? option : undefined, ...more }
}

function toAnswer(...given: Parameters<typeof question>): QuestionItem {
  const one = question(...given)
  prepareToAnswer([one])
  return one
}

/** One word for each option, such as "A.right", with "+" for one that is part of the person's answer. */
function looks(one: QuestionItem, judged?: boolean): string {
  const marks = one.option!.map(option => markOption(one, option, judged))
  return marks.map(({ letter, look, picked }) => `${letter}${picked ? '+' : ' '}${look}`).join(', ')
}

describe('answering', () => {
  test('of a single choice the last tap counts, of a multiple choice the options in their own order', () => {
    const single = toAnswer(1, 'C')
    tapOption(single, 1)
    tapOption(single, 2)
    expect([confirmAnswer(single), answeredRight(single)]).toEqual(['C', true])

    const multiple = toAnswer(2, 'A,C')
    for (const index of [2, 1, 0, 1]) tapOption(multiple, index)
    expect([confirmAnswer(multiple), answeredRight(multiple)]).toEqual(['A,C', true])
    expect(answeredRight({ ...multiple, answer: 'C,A' })).toBe(true)
    expect(answeredRight({ ...multiple, answer: 'C,A,B' })).toBe(false)
  })

  test('options may have numbers or letters only, and a question may lack options, answer or a known type', () => {
    const options = (...values: unknown[]) =>
      values.map((value, at) => ({ name: 'AB'[at]!, text: '', value: value as string }))
    const option = options(1, 2)
    const numbered = toAnswer(1, '2', { option })
    restoreAnswers([numbered], [{ exam_id: 7, answer: '2' }])
    expect(looks(numbered)).toBe('A plain, B. right')
    const lettered = toAnswer(1, 'B', { option: options('', null) })
    tapOption(lettered, 1)
    expect(confirmAnswer(lettered)).toBe('B')

    const nothing = null as never
    const forms = [
      toAnswer(1, nothing, { option: nothing }),
      toAnswer(2, nothing, { option: '' as never }),
      toAnswer(9 as QuestionType, 'A', { option: [] }),
      toAnswer(9 as QuestionType, 'A', { option }),
      toAnswer(3, nothing, { option: nothing, tof: 1 }),
      toAnswer(5, nothing, { option: [] }),
    ].map(shapeOf)
    expect(forms).toEqual(['gap', 'gap', 'gap', 'one', 'trueOrFalse', 'text'])
  })

  test('nothing chosen or only blanks typed leaves the question open; a text keeps its blanks', () => {
    const short = toAnswer(5, '', { myAnswer: '' })
    short.myAnswer = ' \n '
    for (const one of [toAnswer(1), toAnswer(2), toAnswer(3), short]) {
      expect(confirmAnswer(one)).toBeUndefined()
      expect(one.chooes).toBe(false)
    }
    short.myAnswer = ' 心律失常 '
    expect(confirmAnswer(short)).toBe(' 心律失常 ')
    expect(short).toMatchObject({ chooes: true, edit: false })
    reopenAnswer(short)
    expect(short).toMatchObject({ chooes: false, edit: true, myAnswer: ' 心律失常 ' })
  })

  test('a tap opens a confirmed multiple choice again', () => {
    const one = toAnswer(2, 'A')
    tapOption(one, 0)
    confirmAnswer(one)
    tapOption(one, 1)
    expect(one).toMatchObject({ chooes: false, isinit: true })
    expect(confirmAnswer(one)).toBe('A,B')
  })
})

describe('kept answers', () => {
  test.each([
    ['a single choice', question(1, 'A'), 'B', true, ['B']],
    ['one that fits no option any more is wrong and not sent', question(1, 'A'), 'Z', true, []],
    ['a multiple choice', question(2, 'A,C'), 'A,B', true, ['A,B']],
    ['an empty multiple choice is answered and not sent', question(2, 'A'), '', true, []],
    ['a short answer', question(5), '答', true, ['答']],
    ['a fill-in stays open', question(4), '答', false, []],
  ])('%s', (_, one, answer, chooes, sent) => {
    prepareToAnswer([one])
    const exams = restoreAnswers([one], [{ exam_id: 7, answer }])
    expect(one.chooes).toBe(chooes)
    expect(exams).toEqual(sent.map(text => ({ id: 7, answer: text })))
    expect((one.option ?? []).filter(option => option.isActive).map(option => option.value)).toEqual(
      one.type < 3 && sent.length ? answer.split(',') : [],
    )
  })

  test('the later of two counts, strangers are left out, and some pages take no short answers', () => {
    const single = toAnswer(1, 'A')
    const short = toAnswer(5, '', { id: 8 })
    const kept = [
      { exam_id: 7, answer: 'A' },
      { exam_id: 99, answer: 'A' },
      { exam_id: 8, answer: '答' },
      { exam_id: 7, answer: 'B' },
    ]
    const exams = restoreAnswers([single, short], kept, { shortAnswers: false })
    expect(exams).toEqual([
      { id: 7, answer: 'A' },
      { id: 7, answer: 'B' },
    ])
    expect(single).toMatchObject({ answerResult: 'B', chooes: true })
    expect(single.option!.map(option => option.isActive)).toEqual([false, true, false, false])
    expect(short).toMatchObject({ chooes: false, myAnswer: '' })
  })

  test('replace in a review what the service sent', () => {
    const [one, other] = [
      question(1, 'A', { done_answer: 'A' }),
      question(5, '', { id: 8, done_answer: '旧' }),
    ]
    prepareToReview([one, other])
    showAnswers([one, other], [{ exam_id: 7, answer: 'B' }])
    expect([answeredRight(one), one.answerResult, other.answerResult]).toEqual([false, 'B', '旧'])
  })
})

test.each([
  ['single, right', 1, 'B', 'B', 'A plain, B. right, C plain, D plain'],
  ['single, wrong', 1, 'B', 'C', 'A plain, B right, C wrong, D plain'],
  ['single, not answered', 1, 'B', undefined, 'A plain, B right, C plain, D plain'],
  ['multiple', 2, 'A,C', 'A,B', 'A.+right, B.+wrong, C. right, D. wrong'],
  ['multiple, in another order', 2, 'C,A', 'A,C', 'A.+right, B. wrong, C.+right, D. wrong'],
  ['multiple, not answered', 2, 'A,C', '', 'A. right, B. wrong, C. right, D. wrong'],
] as const)('options once judged: %s', (_, type, answer, done_answer, expected) => {
  const one = question(type, answer, { done_answer })
  prepareToReview([one])
  expect(looks(one)).toBe(expected)
})

test('before that, and all through an exam, options are only chosen or not', () => {
  const single = toAnswer(1, 'A')
  const multiple = toAnswer(2, 'A')
  for (const one of [single, multiple]) {
    tapOption(one, 1)
    confirmAnswer(one)
  }
  expect(looks(single, false)).toBe('A. plain, B. chosen, C. plain, D. plain')
  expect(looks(multiple, false)).toBe('A plain, B. chosen, C plain, D plain')
})

test.each([
  [3, 'full full full empty empty'],
  ['3.5', 'full full full half empty'],
  [0.3, 'half empty empty empty empty'],
  [undefined, 'empty empty empty empty empty'],
  [7, 'full full full full full'],
])('%s stars', (star, expected) => expect(stars(star).join(' ')).toBe(expected))

test('counts are cut, not rounded', () => {
  expect([9999, 10000, 12345, 99999].map(shortCount)).toEqual(['9999', '1万', '1.2万', '9.9万'])
})

test('the service is sent numbers for true or false', () => {
  const questions = [question(3, '', { id: 7, tof: 0 }), question(1, 'A', { id: 8 })]
  const answers = [7, 8, 9].map((id, at) => ({ id, answer: ['0', 'A', 'B'][at]! }))
  expect(forService(questions, answers)).toEqual([
    { id: 7, answer: 0 },
    { id: 8, answer: 'A' },
    { id: 9, answer: 'B' },
  ])
})
