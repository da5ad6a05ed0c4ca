import { beforeEach, expect, test, vi } from 'vitest'
import { failed, type Refusal } from '@/request'
import { session } from '@/store/session'
import * as requests from '../requests'
import type { ExamResultReply, PaperSummary } from '../types'
import { examDelivery } from './delivery'

vi.mock('../requests')
const handInExam = vi.mocked(requests.handInExam)
const summaryOf = vi.mocked(requests.summaryOf)

const refusal: Refusal = { code: 0, msg: '考试尚未开放', data: null, requestFail: true }
const work: requests.SentExam = { id: 7, admission_number: '1', exam_time: 1, exams: [] }

/** The newest result at the service, with the number of its candidate. */
let newest: { exam_id: number; number: string }
/** What becomes of the next looks for it. */
let looks: ('lost' | 'refused')[]

beforeEach(() => {
  session.start({ id: Math.random() })
  vi.resetAllMocks()
  newest = { exam_id: 3, number: '9' }
  looks = []
  summaryOf.mockImplementation(async () => {
    const fault = looks.shift()
    if (fault) return fault === 'lost' ? undefined : refusal
    return { info: { exam_id: newest.exam_id } } as PaperSummary
  })
  vi.mocked(requests.examResult).mockImplementation(
    async () => ({ info: { admission_number: newest.number } }) as ExamResultReply,
  )
})

/** The exam arrives, and its reply gets lost. */
const arriveUnheard = async ({ admission_number }: requests.SentExam) => {
  newest = { exam_id: newest.exam_id + 1, number: admission_number }
  return undefined
}

test('an exam that arrives unnoticed is found, and one that got lost is sent again, whatever was changed since', async () => {
  handInExam.mockImplementationOnce(arriveUnheard)
  expect(await examDelivery(7, '0').send(work)).toEqual({ exam_id: 4 })

  handInExam.mockResolvedValueOnce(undefined).mockResolvedValueOnce({ exam_id: 5 })
  expect(failed(await examDelivery(7, '0').send(work))).toBe(true)
  expect(await examDelivery(7, '0').send({ ...work, exams: [{ id: 1, answer: 'A' }] })).toEqual({
    exam_id: 5,
  })
  expect(handInExam).toHaveBeenCalledTimes(3)
})

test('an exam that arrives unnoticed is found, too, if the service tells its results only before and after the rush', async () => {
  const exam = examDelivery(7, '0')
  await exam.newestResult()
  looks = ['lost', 'lost']
  handInExam.mockImplementationOnce(async sent => {
    looks = []
    return arriveUnheard(sent)
  })
  expect(await exam.send(work)).toEqual({ exam_id: 4 })
})

test('while nobody knows whether it has arrived it is asked for, also by a visit weeks later, and not sent anew', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const exam = examDelivery(7, '1', 3)
  handInExam.mockImplementationOnce(async sent => {
    looks = ['lost', 'lost', 'lost']
    return arriveUnheard(sent)
  })
  expect(failed(await exam.send(work))).toBe(true)
  expect([await exam.isOver(), exam.mayHaveArrived()]).toEqual([false, true])
  expect(summaryOf).toHaveBeenLastCalledWith(3, true, false)

  vi.setSystemTime(Date.now() + 20 * 86_400_000)
  const next = examDelivery(7, '1', 3)
  expect([await next.hasArrived(), await next.isOver(), await next.send(work)]).toEqual([
    true,
    true,
    { exam_id: 4 },
  ])
  expect([await next.isOver(), handInExam.mock.calls.length]).toEqual([false, 1])
  vi.useRealTimers()
})

test('an exam that an earlier version of the app has sent is found, too', async () => {
  session.start({ id: 8 })
  const doubts = { '0 7': { before: 2, number: '9' }, '1 7 3': { before: '', number: '9' } }
  localStorage.setItem('mockExamsInDoubt8', JSON.stringify(doubts))
  for (const exam of [examDelivery(7, '0'), examDelivery(7, '1', 3)])
    expect([await exam.hasArrived(), await exam.send(work)]).toEqual([true, { exam_id: 3 }])
  expect(handInExam).not.toHaveBeenCalled()
  expect(examDelivery(7, '0').mayHaveArrived()).toBe(false)
})

test('an exam that was sat on another phone meanwhile is none of its own, and does not keep it from being handed in', async () => {
  const exam = examDelivery(7, '0')
  handInExam.mockResolvedValueOnce(undefined).mockResolvedValueOnce({ exam_id: 5 })
  await exam.send(work)
  newest = { exam_id: 4, number: '2' }
  expect(await exam.hasArrived()).toBe(false)
  expect(await exam.send(work)).toEqual({ exam_id: 5 })
})
