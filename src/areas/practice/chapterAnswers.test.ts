import { beforeEach, describe, expect, test } from 'vitest'
import { session } from '@/store/session'
import { completeAnswerRecord } from './answerRecord'
import { chapterAnswers } from './chapterAnswers'
import { keepSheetQuestions, onSheet, sheetQuestions } from './sheetQuestions'

beforeEach(() => localStorage.clear())

/** "B1" is the answer B to question 1. */
const answers = (text: string) =>
  text ? text.split(' ').map(word => ({ answer: word.charAt(0), exam_id: Number(word.slice(1)) })) : []

const answerTo = (word: string) => answers(word)[0]!

const words = (list: readonly { answer: string; exam_id: unknown }[] = []) =>
  list.map(({ answer, exam_id }) => `${answer || '-'}${exam_id}`).join(' ')

/** What the service says of the questions: "-1" has no answer. */
const told = (text: string) =>
  answers(text).map(({ exam_id: id, answer }) => ({ id, done_answer: answer.replace('-', '') }))
/** What the service has told somebody is remembered as long as the app runs. */
let somebody = 100

const stored = (user: unknown = 1) => JSON.parse(localStorage.getItem(`exam3Cache${user}`)!)

test('what a guest has answered goes to the account that they sign in to, and to no other', () => {
  const chapterOf = (id: number) => chapterAnswers(id, 'practice', 90)
  session.start({ id: 1 })
  for (const answer of answers('A1 B2')) chapterOf(1).keep(answer)
  session.start({ id: 5, tourist: 1 })
  chapterOf(5).takeOver(told('B2'))
  for (const answer of answers('C2 D3')) chapterOf(5).keep(answer)
  session.end()
  session.start({ id: 1 })
  session.start({ id: 2 })
  expect(words(chapterOf(2).answers)).toBe('')
  chapterOf(1).takeOver(told('-1 E2 E4'))
  expect([words(chapterOf(1).answers), stored(5)]).toEqual(['A1 C2 E4 D3', null])
})

describe('a chapter', () => {
  test('keeps one answer for each question, the latest, in its place, and is stored with each', () => {
    const chapter = chapterAnswers(1, 'examination', 12)
    const short = { answer: '心律 "失常"\n😀', exam_id: 9 }
    for (const answer of [...answers('A7 B3'), short, ...answers('C7')]) chapter.keep(answer, 65)
    const lists = [...answers('C7 B3'), short]
    expect(stored().examination).toEqual([{ chapter_id: '12', curId: 7, lists, time: 65 }])
  })

  test('touches neither other chapters, sections and people nor a chapter that nothing is kept of', () => {
    chapterAnswers(1, 'examination', 12).keep(answerTo('A1'), 9)
    chapterAnswers(1, 'graspExamination', 12).keep(answerTo('A1'), 9)
    chapterAnswers(2, 'graspExamination', 12).keep(answerTo('A1'), 9)
    const before = localStorage.getItem('exam3Cache1')

    chapterAnswers(1, 'graspExamination', 13).restart(4)
    chapterAnswers(1, 'practice', 12).stopAt(4)
    expect(localStorage.getItem('exam3Cache1')).toBe(before)

    chapterAnswers(1, 'graspExamination', 12).restart(4)
    expect(stored().graspExamination).toEqual([{ chapter_id: '12', curId: 4, lists: [], time: 0 }])
    chapterAnswers(1, 'graspExamination', 12).handOver([1])()
    expect(stored()).toMatchObject({ graspExamination: [], examination: [{ curId: 1, time: 9 }] })
    expect(stored(2).graspExamination).toHaveLength(1)
  })

  test('is found by its id as number or text, as are its answers, and the daily set by having none', () => {
    const old = {
      practice: [{ chapter_id: 12, curId: 0, lists: [{ answer: 'A', exam_id: '1' }] }],
      examination: [{ curId: 5, lists: [] }],
    }
    localStorage.setItem('exam3Cache1', JSON.stringify(old))
    const chapter = chapterAnswers(1, 'practice', 12)
    expect(chapter.answers).toEqual(answers('A1'))
    chapter.keep(answerTo('B1'))
    expect(words(chapter.answers)).toBe('B1')
    chapterAnswers(1, 'examination', null).keep(answerTo('B5'), 1)
    expect(stored().examination).toHaveLength(1)
  })

  test('of the wrong book is another one each year', () => {
    const [older, newer] = ['2026', '2027'].map(year => chapterAnswers(1, 'errorExamination', 12, year))
    older!.keep(answerTo('A1'), 5)
    newer!.keep(answerTo('B1'), 9)
    newer!.restart()
    expect([words(older!.answers), words(newer!.answers)]).toEqual(['A1', ''])
  })

  test('writes into what another page has stored since', () => {
    const [one, other] = [chapterAnswers(1, 'practice', 12), chapterAnswers(1, 'practice', 12)]
    one.keep(answerTo('A1'))
    other.keep(answerTo('B2'))
    one.stopAt(9)
    expect(stored().practice).toEqual([{ chapter_id: '12', curId: 9, lists: answers('A1 B2') }])
  })
})

test('what has arrived is no longer kept; what was answered meanwhile or elsewhere is', () => {
  const chapter = chapterAnswers(1, 'collectPractice', 12)
  chapter.takeOver(told('A1 A2 -3 -4'))
  for (const answer of answers('B3 D4')) chapter.keep(answer)
  // A filter hid question 4.
  const settle = chapter.handOver([1, 2, 3])
  for (const answer of answers('C2 B3')) chapter.keep(answer)
  settle()
  expect(words(chapter.entry?.lists)).toBe('B3 D4 C2')
  expect(words(chapter.answers)).toBe('A1 C2 B3 D4') // also without a network now
  chapter.takeOver(told('A1 A2 B3 -4'))
  expect(words(chapter.answers)).toBe('A1 C2 B3 D4')
})

test('what has arrived is no longer kept, also when another window answered something on the way', () => {
  const chapter = chapterAnswers(1, 'practice', 12)
  for (const answer of answers('A1 B2 C3')) chapter.keep(answer)
  const settle = chapter.handOver([1, 2, 3])
  const elsewhere = { chapter_id: '12', curId: 1, lists: answers('A1 D2 C3') }
  localStorage.setItem('exam3Cache1', JSON.stringify({ ...stored(), practice: [elsewhere] }))
  chapter.keep(answerTo('C3'))
  settle()
  expect(words(chapter.answers)).toBe('D2 C3')
})

describe('of what the service tells and what was given here the newer counts', () => {
  test.each([
    // [told, given then, told later, what counts]
    ['A1 B2 -3', '', 'A1 C2 D3', 'A1 C2 D3'],
    ['A1 -2 -3', 'B1 B2', 'A1 -2 -3', 'B1 B2 -3'],
    ['A1 -2 -3', 'B1 B2', 'C1 D2 D3', 'C1 D2 D3'],
    ['', 'B1 B2', 'A1 -2', 'B1 B2'],
    // The first had arrived, and its reply had not.
    ['A1', 'B1 C1', 'B1', 'C1'],
    // A filter hides the others.
    ['A1 B2', 'C1', 'D2', 'C1 D2'],
  ])('told %j, given %j, told %j: %j', (before, then, later, expected) => {
    const chapter = chapterAnswers(++somebody, 'practice', 12)
    chapter.takeOver(told(before))
    for (const answer of answers(then)) chapter.keep(answer)
    chapterAnswers(somebody, 'practice', 12).takeOver(told(later))
    expect(words(chapter.answers)).toBe(expected)
  })

  test('also while nobody knows what other phones have done since the page was left', () => {
    const chapter = chapterAnswers(++somebody, 'practice', 12)
    chapter.takeOver(told('-1 -2'))
    chapter.keep(answerTo('A1'))
    chapter.stopAt(1)
    chapter.keep(answerTo('A2'))
    chapter.takeOver(told('B1 B2'))
    expect(words(chapter.answers)).toBe('B1 A2')
  })

  test('and what was started over is open, until it is answered again', () => {
    const chapter = chapterAnswers(++somebody, 'practice', 12)
    chapter.takeOver(told('A1 B2 C3 -4'))
    chapter.keep(answerTo('A4'))
    chapter.redo([1, 3, 4])
    expect(words(chapter.answers)).toBe('-1 B2 -3 -4')
    chapter.keep(answerTo('A1'))
    chapter.handOver([1])()
    // The answer to question 4 had arrived before, and its reply had not.
    chapter.takeOver(told('A1 B2 C3 A4'))
    expect(words(chapter.answers)).toBe('A1 B2 -3 -4')
    chapter.takeOver(told('A1 B2 D3 -4'))
    expect(words(chapter.answers)).toBe('A1 B2 D3 -4')
  })

  test('and nothing is lost that an older version kept, whoever had told it', () => {
    const old = {
      chapter_id: '12',
      curId: 2,
      lists: answers('A1 B2'),
      temporaryLists: answers('A4'),
    }
    localStorage.setItem(`exam3Cache${++somebody}`, JSON.stringify({ practice: [old] }))
    const chapter = chapterAnswers(somebody, 'practice', 12)
    chapter.takeOver(told('A1 C2 C3 A4'))
    expect(words(chapter.answers)).toBe('A1 B2 C3 A4')
    expect(words(stored(somebody).practice[0].lists)).toBe('B2')
    chapter.takeOver(told('A1 D2 C3 A4'))
    expect(words(chapter.answers)).toBe('A1 D2 C3 A4')
  })
})

test('a page shows what stood on the card it was opened from, and all if it was opened from elsewhere', () => {
  const questions = [1, 2, 3].map(id => ({ id }))
  keepSheetQuestions(1, [3, 1, 9, 8])
  expect(onSheet(questions, sheetQuestions(1, 3))).toEqual([{ id: 1 }, { id: 3 }])
  for (const openedWith of [undefined, 2])
    expect(onSheet(questions, sheetQuestions(1, openedWith))).toEqual(questions)
  expect(onSheet(questions, [7, 8, 9])).toEqual(questions)
  expect(onSheet(questions, [2])).toEqual([{ id: 2 }])
})

test('the start of the app completes an older record and keeps what is in it', () => {
  localStorage.setItem(
    'exam3Cache1',
    JSON.stringify({ practice: [{ chapter_id: '1', curId: 0, lists: [] }] }),
  )
  completeAnswerRecord(1)
  expect(stored().noteExamination).toEqual([])
  expect(stored().practice).toHaveLength(1)
})

test('without a person answers last as long as their page', () => {
  const page = chapterAnswers(undefined, 'practice', 1)
  page.keep(answerTo('A1'))
  expect([words(page.answers), chapterAnswers(undefined, 'practice', 1).entry]).toEqual(['A1', undefined])
  expect(localStorage).toHaveLength(0)
})
