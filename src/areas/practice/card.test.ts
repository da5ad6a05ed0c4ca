import { beforeEach, describe, expect, test } from 'vitest'
import { chapterAnswers } from './chapterAnswers'
import { books, type Book } from './books'
import {
  boxLook,
  layAnswers,
  mergeList,
  pageOf,
  redo,
  screened,
  totals,
  type CardMode,
  type CardQuestion,
} from './card'

/** What the service tells somebody is remembered as long as the app runs. */
let somebody = 0
beforeEach(() => {
  localStorage.clear()
  somebody++
})

/** Questions 1, 2, 3… whose right answer is A, with what the service knows: "A", "B", or "-" for nothing. */
function list(done: string, type = 1): CardQuestion[] {
  return [...done].map((letter, index) => {
    const done_answer = letter === '-' ? '' : letter
    const done_status = { A: 1, '-': -1 }[letter] ?? 0
    return { id: index + 1, sort: index + 1, type, answer: 'A', done_answer, done_status }
  })
}

const shown = (questions: CardQuestion[]) => questions.map(({ done_answer }) => done_answer || '-').join('')

function open(book: Book, mode: CardMode, lists: CardQuestion[], result_id = '', own = '') {
  const answers = chapterAnswers(somebody, mode === 2 ? book.exam.section : book.practice.section, 12)
  for (const word of own.split(' ').filter(Boolean))
    answers.keep({ answer: word.charAt(0), exam_id: Number(word[1]) })
  return {
    lists,
    answers,
    isJudged: mergeList(book, mode, { lists, result_id: Number(result_id) || '' }, answers),
  }
}

describe('a loaded card', () => {
  test.each<[string, Book, CardMode, string, string, string, boolean, string]>([
    // what, book, mode, service, result, own answers, right and wrong shown, answers shown
    ['practice: the service knows', books.chapter, 1, 'AB-', '', '', true, 'AB-'],
    ['practice: own answers join them', books.chapter, 1, 'AB-', '', 'B3', true, 'ABB'],
    ['practice of a book', books.error, 1, 'AB-', '', 'B1', true, 'BB-'],
    ['exam: result of the last one', books.chapter, 2, 'AB-', '5', '', true, 'AB-'],
    ['exam: nothing done yet', books.chapter, 2, '---', '', '', false, '---'],
    ['exam under way', books.chapter, 2, 'AB-', '5', 'B3', false, '--B'],
    ['exam of a book without a result', books.note, 2, 'AB-', '', '', false, '---'],
  ])('%s', (_, book, mode, service, result, own, isJudged, expected) => {
    const card = open(book, mode, list(service), result, own)
    expect([card.isJudged, shown(card.lists)]).toEqual([isJudged, expected])
  })

  test('in an exam begun and not answered shows right and wrong only of a result', () => {
    open(books.chapter, 2, list('AB'), '5')
    expect(open(books.chapter, 2, list('AB'), '5').isJudged).toBe(true)
    expect(open(books.chapter, 2, list('AB'), '').isJudged).toBe(false)
  })
})

test('a short answer kept here is right, but in the wrong book only with the very text', () => {
  const statuses = [books.chapter, books.error].map(book => {
    const { lists, answers } = open(book, 1, list('--', 5), '', 'B1')
    layAnswers(book, lists, answers)
    return [...lists.map(question => question.done_status), totals(lists, 1, true)]
  })
  expect(statuses).toEqual([
    [1, -1, '共计2道，对1道，错0道，未做1道，正确率100.00%'],
    [0, -1, '共计2道，对0道，错1道，未做1道，正确率0%'],
  ])
})

test('the wrong questions alone are started over, and stay so after the next filter', () => {
  const { lists, answers } = open(books.chapter, 1, list('AB-B'))
  redo(1, lists, screened(lists, 1, true), answers)
  expect(shown(screened(lists, 0, true))).toBe('A---')
  const next = list('AB-B')
  mergeList(books.chapter, 1, { lists: next }, answers)
  expect(shown(next)).toBe('A---')
})

test('an exam is started over whole, from 0 seconds', () => {
  const { lists, answers } = open(books.collect, 2, list('AB'), '', 'A1 B2')
  redo(2, lists, [], answers)
  expect(shown(lists)).toBe('--')
  expect(answers.entry).toMatchObject({ lists: [], curId: 0, time: 0 })
  expect(screened(lists, 2, false)).toEqual([])
})

test.each<[CardMode, boolean, string, string]>([
  [1, true, 'ABB-', '共计4道，对1道，错2道，未做1道，正确率33.33%'],
  [1, true, 'AAA', '共计3道，对3道，错0道，未做0道，正确率100.00%'],
  [2, true, 'BB', '共计2道，对0道，错2道，未做0道，正确率0%'],
  [3, true, 'AB', '共计2道'],
  [2, false, 'AB-', '共计3道，未做1道'],
])('mode %s, judged %s, %s: %s', (mode, isJudged, done, text) => {
  expect(totals(list(done), mode, isJudged)).toBe(text)
})

test.each<[CardMode, boolean, string, string]>([
  [1, true, 'right wrong plain', 'pages3/errQuestion3/practice'],
  [2, true, 'right wrong missed', 'pages3/viewAnalysis/errorViewAnalysis'],
  [2, false, 'answered answered plain', 'pages3/errQuestion3/examination'],
  [3, true, 'right wrong plain', 'pages3/memorize/errorMemorize'],
])('mode %s, judged %s: boxes %s open %s', (mode, isJudged, looks, route) => {
  expect(
    list('AB-')
      .map(question => boxLook(question, mode, isJudged))
      .join(' '),
  ).toBe(looks)
  expect(pageOf(books.error, mode, isJudged)).toBe(route)
})
