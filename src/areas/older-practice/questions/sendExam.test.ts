import { beforeEach, expect, test, vi } from 'vitest'
import { notThere } from '@/store/sendOnce'
import { session } from '@/store/session'
import { examOf } from '../requests'
import { handInExam, wrongInExam } from './requests'
import { sendExam } from './sendExam'

vi.mock('../requests')
vi.mock('./requests')

/** The exams that the service has graded. */
let graded: number
const send = (answer = 'A') => sendExam(101, 10111, [{ id: 1, answer }])

beforeEach(() => {
  graded = 4
  vi.mocked(examOf).mockImplementation(async () => ({ exam_id: graded }))
  vi.mocked(wrongInExam).mockResolvedValue({ lists: [{ id: 1 }] } as never)
  vi.mocked(handInExam).mockReset()
})

test('an exam whose reply gets lost is found, and one that never arrived is not', async () => {
  vi.mocked(handInExam).mockImplementationOnce(async () => void graded++)
  expect(await send()).toEqual({ exam_id: 5, error_ids: [1] })
  expect(await send()).toBe(notThere)
})

test('an exam is graded once, unless more has been answered since', async () => {
  session.start({ id: 1 })
  vi.mocked(handInExam).mockImplementation(async () => void graded++)
  const isAnsweredOnce = (exam_id: number) =>
    vi
      .mocked(examOf)
      .mockResolvedValueOnce({ exam_id })
      .mockResolvedValueOnce(undefined)
      .mockResolvedValueOnce(undefined)
  isAnsweredOnce(4)
  expect(await send()).toBeUndefined()
  expect(await send()).toMatchObject({ exam_id: 5 })

  isAnsweredOnce(5)
  expect(await send()).toBeUndefined()
  expect(await send('B')).toMatchObject({ exam_id: 7 })
})

test('a refusal is one, whatever other exams there are', async () => {
  const refusal = { code: 0, msg: '本章节尚未解锁', data: null }
  vi.mocked(handInExam).mockImplementationOnce(async () => (graded++, refusal))
  expect(await send()).toBe(refusal)
})
