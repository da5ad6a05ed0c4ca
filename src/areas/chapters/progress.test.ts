import { beforeEach, expect, test, vi } from 'vitest'
import { unsubmitted } from './examCache'
import { chapterProgress, resumeAt } from './progress'
import * as requests from './requests'

vi.mock('./requests')
const readCopy = vi.mocked(requests.readCopy)
const writeCopy = vi.mocked(requests.writeCopy)
const removeCopy = vi.mocked(requests.removeCopy)

beforeEach(() => {
  localStorage.clear()
  vi.resetAllMocks()
})

const answer = (text: string, exam_id: number) => ({ answer: text, exam_id })

test('who leaves an exam gives the service all of it, with its time', async () => {
  readCopy.mockResolvedValue({ lists: { 1: 'A', 2: 'B', exam_time: 95 } })
  const exam = chapterProgress('examination', 7, 12)
  expect(await exam.resume()).toBe(95)
  exam.keep(answer('C', 2))
  await exam.leave(130)
  const exams = [
    { id: '1', answer: 'A' },
    { id: 2, answer: 'C' },
  ]
  expect(writeCopy).toHaveBeenCalledWith('examination', 12, exams, 130)
})

test('a copy that could not be read is asked for again before it is written over', async () => {
  unsubmitted(7, 'examination', 12).keep(answer('A', 1))
  readCopy.mockResolvedValueOnce(undefined)
  const exam = chapterProgress('examination', 7, 12)
  expect(await exam.resume()).toBeUndefined()
  expect(exam.answers).toEqual([answer('A', 1)])
  exam.keep(answer('D', 4))

  readCopy.mockResolvedValueOnce({ lists: { 1: 'B', 2: 'B', 3: 'B', exam_time: 600 } })
  await exam.leave(30)
  const [, , exams, time] = writeCopy.mock.lastCall!
  expect([exams.map(({ id, answer }) => answer + id).join(' '), time]).toEqual(['A1 B2 B3 D4', 630])
})

test('an exam of which the service never heard goes on with its time; once it has, the copy tells', async () => {
  readCopy.mockResolvedValue({ lists: null })
  const exam = chapterProgress('examination', 7, 12)
  await exam.resume()
  exam.keep(answer('A', 1), 40)
  const again = chapterProgress('examination', 7, 12)
  expect(await again.resume()).toBe(40)
  writeCopy.mockResolvedValue(null)
  await again.leave(50)
  expect(await chapterProgress('examination', 7, 12).resume()).toBe(0)
})

test('who leaves before the copy has come still gives back its time', async () => {
  readCopy.mockImplementationOnce(async () => {
    await new Promise(done => setTimeout(done))
    return { lists: { 1: 'B', exam_time: 600 } }
  })
  const exam = chapterProgress('examination', 7, 12)
  void exam.resume()
  exam.keep(answer('A', 1))
  await exam.leave(5)
  expect(writeCopy.mock.lastCall![3]).toBe(605)
})

test('nothing is written where nothing was loaded or answered', async () => {
  const practice = chapterProgress('practice', 7, 12)
  await practice.leave()
  expect(readCopy).not.toHaveBeenCalled()
  readCopy.mockResolvedValue({ lists: null })
  await practice.resume()
  await practice.leave()
  expect(writeCopy).not.toHaveBeenCalled()
})

test.each([
  ['has arrived', true, 0, 1],
  ['was lost', false, 1, 0],
])('who leaves during a submit that %s', async (_, hasArrived, written, removed) => {
  readCopy.mockResolvedValue({})
  const practice = chapterProgress('practice', 7, 12)
  await practice.resume()
  practice.keep(answer('A', 1))
  const settle = practice.handOver()
  await practice.leave()
  expect(writeCopy).not.toHaveBeenCalled()
  settle(hasArrived)
  await vi.waitFor(() => expect(removeCopy).toHaveBeenCalledTimes(removed))
  await vi.waitFor(() => expect(writeCopy).toHaveBeenCalledTimes(written))
  expect(practice.answers).toHaveLength(hasArrived ? 0 : 1)
})

test('a copy that is still there after the work was handed in is no beginning of the next', async () => {
  readCopy.mockResolvedValue({ lists: { 1: 'A', exam_time: 95 } })
  const exam = chapterProgress('examination', 7, 12)
  await exam.resume()
  exam.keep(answer('B', 1))
  removeCopy.mockResolvedValue(undefined)
  exam.handOver()(true)

  const next = chapterProgress('examination', 7, 12)
  expect(await next.resume()).toBe(0)
  expect(next.answers).toEqual([])
  next.keep(answer('C', 2))
  await next.leave(10)
  expect(writeCopy).not.toHaveBeenCalled()

  removeCopy.mockResolvedValue({})
  await next.leave(20)
  expect(writeCopy).toHaveBeenCalledWith('examination', 12, [{ id: 2, answer: 'C' }], 20)
})

test.each([
  [0, undefined, 0],
  [3, undefined, 2],
  [9, undefined, 4],
  [3, '50', 4],
  [3, 99, 0],
])('after %i answers, asked for question %s, it goes on at %i', (answered, askedFor, expected) => {
  const questions = [10, 20, 30, 40, 50].map(id => ({ id }))
  const answers = Array.from({ length: answered }, (_, n) => answer('A', n))
  expect(resumeAt(questions, answers, askedFor)).toBe(expected)
})
