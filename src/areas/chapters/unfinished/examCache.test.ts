import { beforeEach, expect, test } from 'vitest'
import { forgetSimilar, unsubmitted, type ExamSection } from './examCache'
import { copyOf, noCopy } from './versions'

beforeEach(() => localStorage.clear())

const answer = { answer: 'A', exam_id: 1 }
const stored = () => JSON.parse(localStorage.getItem('examCache7')!)

test('every section finds its entry by its own id, as number or text, and leaves the others alone', () => {
  for (const [section, id] of [
    ['practice', '12'],
    ['practice', 13],
    ['monthExam', 12],
    ['similarExams', '12'],
  ] as const)
    unsubmitted(7, section, id).keep(answer)
  const chapter = unsubmitted(7, 'practice', 12)
  chapter.keep({ answer: 'B', exam_id: '1' })
  expect(stored()).toEqual({
    practice: [
      { chapter_id: '12', lists: [{ answer: 'B', exam_id: '1' }] },
      { chapter_id: 13, lists: [answer] },
    ],
    examination: [],
    monthExam: [{ chapter_id: 12, lists: [answer] }],
    similarExams: [{ fatherID: '12', lists: [answer] }],
    intensiveTraining: [],
  })

  chapter.change(entry => (entry.lists = []))
  forgetSimilar(7)
  expect(stored()).toMatchObject({
    practice: [{ chapter_id: 13 }],
    monthExam: [{ chapter_id: 12 }],
    similarExams: [],
  })
})

test('what earlier versions kept beside the answers is taken over, once', () => {
  const old = {
    examCache7: {
      practice: [{ chapter_id: '12', lists: [answer] }],
      examination: [{ chapter_id: 13, lists: [answer] }],
    },
    examCacheUnsent7: { 'practice 12': ['1'] },
    examCacheTime7: { 'examination 13': 95 },
    examCacheOldCopies7: { 'monthExam 14': true },
  }
  for (const [key, value] of Object.entries(old)) localStorage.setItem(key, JSON.stringify(value))
  const kept = (section: ExamSection, id: number) => unsubmitted(7, section, id).value
  expect(kept('practice', 12)).toMatchObject({ lists: [answer], copy: noCopy, unseen: ['1'] })
  expect(kept('examination', 13)).toMatchObject({ lists: [answer], seconds: 95 })
  expect(kept('monthExam', 14)).toMatchObject({ lists: [], copy: 'handedIn' })
  expect(Object.keys(localStorage)).toEqual(['examCache7'])

  // Nothing to be removed any more.
  unsubmitted(7, 'monthExam', 14).change(entry => (entry.copy = copyOf([])))
  expect(stored().monthExam).toEqual([])
})
