import { beforeEach, expect, test, vi } from 'vitest'
import { post } from '@/request'
import { daySet, sendPastSets } from './daySets'
import { draft } from './drafts'
import { session } from './session'

vi.mock('@/request', async original => ({ ...(await original<object>()), post: vi.fn() }))
const service = vi.mocked(post)

const to = 'index/every/submit_action'
const answered = (day: string) => {
  const set = daySet('daily set', day, to)
  set.answers.value = [{ exam_id: 7, answer: 'B' }]
  return set
}
const sentDays = () => service.mock.calls.map(([, data]) => (data as { day: string }).day)

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2027, 0, 2, 8) })
  session.start({ id: 1001 })
  service.mockReset()
})

test('a set that should have arrived on an earlier day is handed in for that day, until the service answers', async () => {
  const [past, open, today] = ['2027-01-01', '2026-12-31', '2027-01-02'].map(answered)
  // Its page was closed with the app.
  const begun = draft<readonly object[]>('daily basics 2026-12-30', undefined, [])
  begun.value = [{ exam_id: 7, answer: 'B' }]
  past!.keepForLater()
  past!.keepForLater()
  today!.keepForLater()

  for (const reply of [
    undefined,
    { code: 0, msg: '', data: null },
    { code: 201, msg: '请重新登录', data: null },
  ]) {
    service.mockResolvedValueOnce(reply)
    await sendPastSets()
  }
  expect(past!.answers.value).toHaveLength(1)
  service.mockResolvedValueOnce({ id: 3 })
  await sendPastSets()
  await sendPastSets()

  expect(sentDays()).toEqual(Array(4).fill('2027-01-01'))
  expect(service).toHaveBeenLastCalledWith(
    to,
    { day: '2027-01-01', exams: [{ id: 7, answer: 'B' }] },
    { showToast: false },
  )
  // Nobody can go on with what was only begun, unless they are still at it: midnight takes nothing from them.
  expect([past, open, today].map(set => set!.answers.value.length)).toEqual([0, 1, 1])
  expect(begun.value).toEqual([])
})
