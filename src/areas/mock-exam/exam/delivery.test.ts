import { beforeEach, expect, test, vi } from 'vitest'
import type { Refusal } from '@/request'
import { session } from '@/store/session'
import * as requests from '../requests'
import type { ExamResultReply, PaperSummary } from '../types'
import { examDelivery } from './delivery'

vi.mock('../requests')
const handInExam = vi.mocked(requests.handInExam)
const summaryOf = vi.mocked(requests.summaryOf)

const numberOf = (admission_number: string) => ({ info: { admission_number } }) as ExamResultReply

const refusal: Refusal = { code: 0, msg: '考试尚未开放', data: null, requestFail: true }
const work = { id: 7, admission_number: '1', exam_time: 1, exams: [] }

/** What the service says of the newest result, one after the other: its id, "no" for a refusal, nothing for no reply. */
function says(...results: string[]): void {
  for (const exam_id of results)
    summaryOf.mockResolvedValueOnce(
      exam_id === 'no' ? refusal : exam_id ? ({ info: { exam_id } } as PaperSummary) : undefined,
    )
}

beforeEach(() => {
  session.start({ id: Math.random() })
  vi.resetAllMocks()
  vi.mocked(requests.examResult).mockResolvedValue(numberOf('1'))
})

test.each<[string, before: string[], reply: { exam_id: string } | undefined, after: string[], unknown]>([
  ['that is answered', ['r1'], { exam_id: 'r2' }, [], { exam_id: 'r2' }],
  ['that arrives unnoticed', ['r1'], undefined, ['r2'], { exam_id: 'r2' }],
  ['that gets lost', ['r1'], undefined, ['r1'], undefined],
  ['of which the service tells nothing before', ['no'], { exam_id: 'r2' }, [], { exam_id: 'r2' }],
])('an exam %s', async (_, before, reply, after, expected) => {
  says(...before, ...after)
  handInExam.mockResolvedValueOnce(reply)
  expect(await examDelivery(7, '0').send(work)).toEqual(expected)
  expect(handInExam).toHaveBeenCalledOnce()
})

test('without a network nothing is sent, as nobody could tell later whether it had arrived', async () => {
  says('')
  expect(await examDelivery(7, '0').send(work)).toBeUndefined()
  expect(handInExam).not.toHaveBeenCalled()
})

test('while nobody knows whether it has arrived it is asked for, also by the next visit, and not sent anew', async () => {
  const exam = examDelivery(7, '1', 3)
  says('r1', '', '', 'r2')
  expect(await exam.send(work)).toBeUndefined()
  expect([await exam.isOver(), await exam.isOver()]).toEqual([false, true])
  expect(summaryOf).toHaveBeenLastCalledWith(3, true, false)

  says('', 'r2', 'r2')
  const next = examDelivery(7, '1', 3)
  expect(await next.send(work)).toBeUndefined()
  expect(await next.isOver()).toBe(true)
  expect(await next.send(work)).toEqual({ exam_id: 'r2' })
  expect(handInExam).toHaveBeenCalledOnce()
  expect(await next.isOver()).toBe(false)
})

test('an exam that was sat on another phone meanwhile is none of its own', async () => {
  const exam = examDelivery(7, '0')
  says('r1', '', 'r2', 'r2', 'r3')
  await exam.send(work)
  vi.mocked(requests.examResult).mockResolvedValueOnce(numberOf('2'))
  expect([await exam.hasArrived(), await exam.hasArrived(), await exam.hasArrived()]).toEqual([
    false,
    false,
    true,
  ])
  expect(await exam.send(work)).toEqual({ exam_id: 'r3' })
})

test('an exam that was sat on another phone does not keep this one from being handed in', async () => {
  const exam = examDelivery(7, '0')
  says('r1', '', 'r2')
  await exam.send(work)
  vi.mocked(requests.examResult).mockResolvedValueOnce(numberOf('2'))
  handInExam.mockResolvedValueOnce({ exam_id: 'r3' })
  expect(await exam.send(work)).toEqual({ exam_id: 'r3' })
})
