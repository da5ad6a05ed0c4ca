import { beforeEach, expect, test } from 'vitest'
import { scoreOf, trainingsAfter } from './trainings'

beforeEach(() => localStorage.clear())

test('a list that an earlier version of the app has kept shrinks, too, though its ids are text', () => {
  localStorage.setItem('error_ids', JSON.stringify([{ exam_id: '9', error_ids: ['12', '15'] }]))
  const exam = trainingsAfter({ chapter_id: 1, course_id: 2, exam_id: 9 })
  exam.add({ time: 1, exams: [] }, [12])
  expect(exam.wrongIds).toEqual([15])
})

test('what an exam leaves to train shrinks with each right answer, and a flawless retake adds nothing', () => {
  const other = trainingsAfter({ chapter_id: 1, course_id: 2, exam_id: 8 })
  other.begin([12])
  const exam = trainingsAfter({ chapter_id: 1, course_id: 2, exam_id: 9 })
  exam.begin([12, 15, 12, 20])
  exam.begin([])
  const answer = (id: number, error: boolean) => ({ id, answer: 'A', error })
  exam.add({ time: 1, exams: [answer(1, false), answer(2, true), answer(3, false)] }, [12, 99])
  exam.add({ time: 2, exams: [] }, [])
  expect(exam.wrongIds).toEqual([15, 12, 20])
  expect(exam.records.map(scoreOf)).toEqual([2, 0])
  expect([other.wrongIds, other.records]).toEqual([[12], []])
  exam.clear()
  expect([exam.records, exam.wrongIds.length]).toEqual([[], 3])
})
