import { expect, test } from 'vitest'
import { copyOf, isToRemove, isToWrite, join, type Kept } from './versions'

/** "B1" is the answer B to question 1. */
const answers = (text: string) =>
  text ? text.split(' ').map(word => ({ answer: word.charAt(0), exam_id: Number(word.slice(1)) })) : []
const words = (lists: Kept['lists']) => lists.map(({ answer, exam_id }) => answer + exam_id).join(' ')

/** What tells two hand-ins apart. */
const [oneExam, twoExams] = [{ exam: '1' }, { exam: '2' }]

test.each([
  // [here, the copy as this phone knew it, the copy as it is now, what counts, what the copy needs]
  ['', '', '', '', ''],
  ['A1 B2', '', '', 'A1 B2', 'write'],
  ['A1 B2', 'A1 B2', 'A1 B2', 'A1 B2', ''],
  ['', '', 'B2 A10', 'B2 A10', ''],
  // Another phone has gone on, or changed an answer since; what is new here stays.
  ['A1', 'A1', 'C1 B2', 'C1 B2', ''],
  ['D1 C3', 'A1', 'C1 B2', 'C1 B2 C3', 'write'],
  // This phone has handed in, and the copy is still there; or another phone has gone on with it.
  ['', 'A1 B2', 'A1 B2', '', 'remove'],
  ['D1', 'A1 B2', 'A1 B2', 'D1', 'remove, write'],
  ['', 'A1 B2', 'A1 B2 C3', 'C3', 'remove'],
  // Entries of older versions: the side with more answers counts, and nothing is lost.
  ['A1 B2 C3', undefined, 'D1 D2', 'A1 B2 C3', 'write'],
  ['A1 B2', undefined, 'D1 D2', 'D1 D2', ''],
  ['A1 B2', undefined, '', 'A1 B2', 'write'],
  ['A1 B2', undefined, 'C2 D3', 'C2 D3 A1', 'write'],
] as const)('here %j, the copy was %j and is %j: %j counts', (here, before, now, expected, needed) => {
  const copy = before === undefined ? before : copyOf(answers(before))
  const joined = join({ lists: answers(here), copy }, copyOf(answers(now)))
  expect(words(joined.lists)).toBe(expected)
  const needs = [isToRemove(joined) && 'remove', isToWrite(joined) && 'write'].filter(Boolean)
  expect(needs.join(', ')).toBe(needed)
})

test.each([
  // [here, the copy as this phone knew it, the copy as it is now, what counts after a hand-in elsewhere, and without]
  ['A1 B2 C3', 'A1 B2 C3', '', '', 'A1 B2 C3'],
  ['A1 B2 C3', 'A1 B2 C3', 'D2', 'D2', 'D2 A1 C3'],
  ['A1 B2 C3', 'A1 B2', '', 'C3', 'A1 B2 C3'],
])(
  'here %j, the copy was %j and is %j: handed in elsewhere, or lost',
  (here, before, now, handedIn, lost) => {
    const kept = { lists: answers(here), copy: copyOf(answers(before), 0, oneExam) }
    const joined = (exams: typeof oneExam) => words(join(kept, copyOf(answers(now), 0, exams)).lists)
    expect([joined(twoExams), joined(oneExam)]).toEqual([handedIn, lost])
  },
)

test('a copy that is still there after a hand-in elsewhere gives nothing back', () => {
  const kept = { lists: answers('A1 B2 C3'), seconds: 40, copy: copyOf(answers('A1 B2'), 30, oneExam) }
  const joined = (now: string, seconds: number) => {
    const handedIn = { 1: 'A', 2: 'B', 4: 'D' }
    const { lists, ...rest } = join(kept, copyOf(answers(now), seconds, twoExams), { handedIn })
    return [words(lists), rest.seconds]
  }
  expect(joined('A1 B2 D4', 50)).toEqual(['C3', 10])
  // Something else was handed in, or the next exam is under way there.
  expect(joined('A1 B2 E4', 50)).toEqual(['A1 B2 E4 C3', 50])
  expect(joined('A1 B2 D4', 20)).toEqual(['A1 B2 D4 C3', 30])
  expect(joined('A1', 50)).toEqual(['A1 C3', 50])
})

test.each([
  ['a question of the chapter was removed and another one added', { sign: { 1: 'A', 2: 'B', 3: '' } }],
  ['an older version of the app has kept it', { handedIn: '8,A,B,' }],
])('practice that repeats the last one stays when %s', (_why, known) => {
  const copy = { ...copyOf(answers('A1 B2')), ...known }
  const handedIn = { 1: 'A', 2: 'B', 4: '' }
  const joined = join({ lists: answers('A1 B2'), copy }, copyOf(answers('A1 B2'), 0, handedIn), { handedIn })
  expect(words(joined.lists)).toBe('A1 B2')
})

test('what was answered while the copy was out of reach is newer than what it had by then', () => {
  const kept = { lists: answers('D1 D2'), copy: copyOf(answers('A1 A2')), unseen: ['2'] }
  const joined = join(kept, copyOf(answers('C1 C2')))
  expect(words(joined.lists)).toBe('C1 D2')
  expect(words(join(joined, copyOf(answers('C1 B2'))).lists)).toBe('C1 B2')
})

test('all that is seen is handed in, and what other phones have added', () => {
  const kept = { lists: answers('A1 B2 C3'), copy: copyOf(answers('A1 B2'), 0, oneExam) }
  const now = copyOf(answers('D2 D4'), 0, twoExams)
  expect(words(join(kept, now, { isHandingIn: true }).lists)).toBe('D2 D4 A1 C3')
})

test.each([
  // [here, as the copy had it, as it has it now, in all]
  [0, 0, 0, 0],
  [40, 0, 0, 40],
  [5, 0, 600, 600],
  [320, 300, 300, 320],
  // The copy has arrived, and its reply has not.
  [130, 0, 95, 130],
  // Handed in on another phone, which may have begun anew; or on this one.
  [320, 300, 0, 20],
  [300, 300, 10, 10],
  [0, 300, 300, 0],
  [15, 300, 300, 15],
])('after %i seconds here, %i in the copy before and %i now, it is %i', (here, before, now, expected) => {
  const kept = { lists: answers('A1'), seconds: here, copy: copyOf([], before, oneExam) }
  expect(join(kept, copyOf([], now, now < before ? twoExams : oneExam)).seconds).toBe(expected)
})
