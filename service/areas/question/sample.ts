import { circulation as circulationQuestions } from '../../data/circulation'
import { student } from '../account/accounts'
import type { Book, QuestionRecord } from './records'

/** Somebody who has studied for a year, with a wrong book that no page holds at once. */
const diligent = 1004
const [nursingProcess, circulation, law] = [10111, 1012, 1015]
export const thisYear = () => new Date().getFullYear()

const wrong = (answer: string, year: number) => ({
  answers: { exam: answer },
  wasRight: false,
  wrongAnswer: answer,
  wrongIn: new Set([year]),
})
const right = (answer: string) => ({ answers: { exam: answer }, wasRight: true })

/** Chapter, number of the question, and the user's record of it. */
type SampleRecord = [number, number, Partial<QuestionRecord>]

const records = (): SampleRecord[] => [
  [nursingProcess, 1, { ...right('B'), collected: true, mastered: true }],
  [nursingProcess, 2, { ...right('C'), mastered: true }],
  [nursingProcess, 3, { ...wrong('B,D', thisYear()), collected: true, noted: true }],
  [nursingProcess, 4, { collected: true }],
  [nursingProcess, 5, wrong('A', thisYear() - 1)],
  [nursingProcess, 7, { ...wrong('A,B', thisYear()), collected: true, noted: true }],
  [nursingProcess, 8, { mastered: true }],
  [nursingProcess, 9, wrong('D', thisYear())],
  [nursingProcess, 12, { noted: true }],
  [law, 1, { collected: true }],
  [law, 2, wrong('A', thisYear())],
  [law, 3, wrong('A', thisYear() - 1)],
  [law, 4, { mastered: true }],
]

const manyRecords = (): SampleRecord[] =>
  circulationQuestions(1500).map(({ answer }, index) => {
    return [circulation, index + 1, wrong(answer === 'A' ? 'B' : 'A', thisYear())]
  })

/** What a user has answered before the sample begins. Most have answered nothing. */
export function recordsOf(userId: number): SampleRecord[] {
  if (userId === student) return records()
  return userId === diligent ? manyRecords() : []
}

/** One exam of each book over one chapter, with the answers by the question's number. */
export const exams = {
  chapter_id: nursingProcess,
  answers: {
    exam: {
      1: 'B',
      2: 'C',
      3: 'B,D',
      4: 'B',
      5: 'A',
      6: 'C',
      7: 'A,B',
      8: 'C',
      9: 'D',
      10: '',
      11: '',
      12: '',
    },
    wrong: { 3: 'B,D,E', 7: 'A,B', 9: 'B' },
    collect: { 1: 'B', 3: 'B,D', 4: 'A', 7: '' },
    grasp: { 1: 'B', 2: 'C', 8: 'C' },
    note: { 3: 'B,D', 7: 'A,B,D,E', 12: '前者描述人对健康问题的反应，后者描述疾病本身。' },
  } satisfies Record<Book, Record<number, string>>,
}

/** A mock exam that an older page asks for by this id. */
export const mockExam = {
  id: 409514,
  chapter_id: 1031,
  answers: ['B', 'B', 'A', 'C', 'B,D,E', 'A,B,D', 'A,B,D,E', '', '1', '1', '先评估，再处理。', ''],
}
