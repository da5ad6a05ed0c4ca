import type { Book, QuestionRecord } from './records'

/** What the sample student has done so far; everybody else begins with nothing. */
export const student = 1001
const [nursingProcess, law] = [10111, 1015]
export const thisYear = () => new Date().getFullYear()

const wrong = (answer: string, year: number) => ({
  answers: { exam: answer },
  wasRight: false,
  wrongAnswer: answer,
  wrongIn: new Set([year]),
})
const right = (answer: string) => ({ answers: { exam: answer }, wasRight: true })

/** Chapter, number of the question, and what the student made of it. */
export const records = (): [number, number, Partial<QuestionRecord>][] => [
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
