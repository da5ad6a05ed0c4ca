import { beforeEach, describe, expect, test } from 'vitest'
import { forgetSimilar, unsubmitted } from './examCache'

beforeEach(() => localStorage.clear())

/** "B1" is the answer B to question 1. */
const answers = (text: string) =>
  text ? text.split(' ').map(word => ({ answer: word.charAt(0), exam_id: Number(word.slice(1)) })) : []

const words = (list: readonly { answer: string; exam_id: unknown }[] = []) =>
  list.map(({ answer, exam_id }) => `${answer}${exam_id}`).join(' ')

/** What the service keeps of the same answers. */
const copy = (text: string) =>
  Object.fromEntries(answers(text).map(({ answer, exam_id }) => [exam_id, answer]))

const stored = () => JSON.parse(localStorage.getItem('examCache7')!)

describe("the service's copy", () => {
  test.each([
    // [answers that the copy had, those it never had, the copy as it is now, what counts]
    ['', '', null, undefined],
    ['', '', {}, ''],
    ['A1 B2 C3', '', copy('D1 D2'), 'A1 B2 C3'],
    ['A1 B2 C3', '', { ...copy('D1 D2'), exam_time: 95 }, 'A1 B2 C3'],
    ['A1 B2 C3', '', {}, 'A1 B2 C3'],
    ['A1 B2 C3', '', copy('D1 D5'), 'A1 B2 C3 D5'],
    ['A1 B2', '', copy('D10 D9'), 'D9 D10'],
    ['', '', copy('D2 D1'), 'D1 D2'],
    // Answered while the copy was on its way, or before the app was killed.
    ['', 'A1 B2', copy('D1 D5 D6'), 'A1 D5 D6 B2'],
    ['A1 B2', 'C1', copy('D1'), 'C1 B2'],
    ['A1 B2', 'C1', copy('A1 B2'), 'C1 B2'],
    ['A1 B2', 'C1 C4', copy('D1 D2'), 'C1 D2 C4'],
    ['A1 B2', 'C4', {}, 'A1 B2 C4'],
    ['A1', 'C4', null, 'A1 C4'],
  ])('had %j, never had %j, is %j', (had, never, theirs, expected) => {
    const earlier = unsubmitted(7, 'examination', '12')
    for (const answer of answers(had)) earlier.keep(answer)
    earlier.copied([...(earlier.answers ?? [])])
    for (const answer of answers(never)) earlier.keep(answer)
    const visit = unsubmitted(7, 'examination', 12)
    visit.merge(theirs)
    expect(visit.answers && words(visit.answers)).toBe(expected)
    expect(words(stored().examination[0]?.lists)).toBe(expected ?? '')
  })
})

test('every section finds its entry by its own id, as number or text, and leaves the others alone', () => {
  unsubmitted(7, 'practice', '12').keep(answers('A1')[0]!)
  unsubmitted(7, 'practice', 13).keep(answers('A1')[0]!)
  unsubmitted(7, 'monthExam', 12).keep(answers('A1')[0]!)
  unsubmitted(7, 'similarExams', '12').keep(answers('A1')[0]!)
  const chapter = unsubmitted(7, 'practice', 12)
  chapter.keep({ answer: 'B', exam_id: '1' })
  const entry = (id: object, text: string) => ({ ...id, lists: answers(text) })
  expect(stored()).toEqual({
    practice: [{ chapter_id: '12', lists: [{ answer: 'B', exam_id: '1' }] }, entry({ chapter_id: 13 }, 'A1')],
    examination: [],
    monthExam: [entry({ chapter_id: 12 }, 'A1')],
    similarExams: [entry({ fatherID: '12' }, 'A1')],
    intensiveTraining: [],
  })

  chapter.settle([...chapter.answers!])
  forgetSimilar(7)
  expect(stored()).toMatchObject({
    practice: [{ chapter_id: 13 }],
    monthExam: [{ chapter_id: 12 }],
    similarExams: [],
  })
})

test('what was answered while a submit was under way waits for the next one', () => {
  const chapter = unsubmitted(7, 'practice', 12)
  for (const answer of answers('A1 B2')) chapter.keep(answer)
  const sent = [...chapter.answers!]
  for (const answer of answers('C2 D3')) chapter.keep(answer)
  chapter.settle(sent)
  expect(words(chapter.answers)).toBe('C2 D3')
})
