import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { cm, post } from '@/request'
import { daySet, sendPastSets } from './daySets'
import { draft } from './drafts'
import { session } from './session'

vi.mock('@/request', async original => ({ ...(await original<object>()), cm: vi.fn(), post: vi.fn() }))
const service = vi.mocked(post)

const to = 'index/every/submit_action'
const answered = (day: string) => {
  const set = daySet('daily set', day, to)
  set.answers.value = [{ exam_id: 7, answer: 'B' }]
  return set
}
/** The service tells the newest set of today. */
const newest = (id: number) => vi.mocked(cm).mockResolvedValueOnce({ day: '2027-01-02', id })
const lost = async () => undefined

const sentDays = () => service.mock.calls.map(([, data]) => (data as { day: string }).day)

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2027, 0, 2, 8) })
  session.start({ id: 1001 })
  service.mockReset()
})

test('a set that should have arrived on an earlier day is handed in for that day, until the service answers', async () => {
  const pastPage = effectScope()
  const past = pastPage.run(() => answered('2027-01-01'))!
  const [open, today] = ['2026-12-31', '2027-01-02'].map(answered)
  // Its page was closed with the app.
  const [begun, newer] = ['2026-12-02', '2026-12-30'].map(day => {
    const answers = draft<readonly object[]>(`daily basics ${day}`, undefined, [])
    answers.value = [{ exam_id: 7, answer: 'B' }]
    return answers
  })
  for (const set of [past, past, today]) {
    newest(0)
    await set!.handIn(lost)
  }
  // Whoever still has its page open hands it in there.
  await sendPastSets()
  expect(service).not.toHaveBeenCalled()
  pastPage.stop()

  for (const reply of [
    undefined,
    { code: 0, msg: '', data: null },
    { code: 201, msg: '请重新登录', data: null },
    { code: 0, msg: '系统繁忙', data: null },
  ]) {
    service.mockResolvedValueOnce(reply)
    await sendPastSets()
  }
  expect(past.answers.value).toHaveLength(1)
  service.mockResolvedValueOnce({ id: 3 })
  await sendPastSets()
  await sendPastSets()

  expect(sentDays()).toEqual(Array(5).fill('2027-01-01'))
  expect(service).toHaveBeenLastCalledWith(
    to,
    { day: '2027-01-01', exams: [{ id: 7, answer: 'B' }] },
    { showToast: false },
  )
  // Nobody can go on with what was only begun, unless they are still at it: midnight takes nothing from them.
  expect([past, open, today].map(set => set!.answers.value.length)).toEqual([0, 1, 1])
  // Where the phone's clock is ahead, a newer one is today's.
  expect([begun, newer].map(answers => answers!.value.length)).toEqual([0, 1])
})

test('a service that cannot tell the newest set keeps nobody from handing in', async () => {
  session.start({ id: 1010 })
  const send = vi.fn(async () => ({ id: 3 }))
  for (const told of [undefined, null]) {
    vi.mocked(cm).mockResolvedValueOnce(told)
    expect(await answered('2027-01-02').handIn(send)).toEqual({ id: 3 })
  }
  expect(send).toHaveBeenCalledTimes(2)
})

test('a refused set is kept, however old it is, and one of another subject waits for that', async () => {
  session.start({ id: 1008, basic_type: 11 })
  const page = effectScope()
  const set = page.run(() => answered('2026-12-20'))!
  newest(0)
  await set.handIn(lost)
  page.stop()
  service.mockResolvedValueOnce({ code: 0, msg: '系统繁忙', data: null })
  await sendPastSets()
  session.update(1008, { basic_type: 12 })
  await sendPastSets()
  expect(set.answers.value).toHaveLength(1)
  expect(service).toHaveBeenCalledOnce()
  session.update(1008, { basic_type: 11 })
  service.mockResolvedValueOnce({ id: 3 })
  await sendPastSets()
  expect(set.answers.value).toEqual([])
})

test('a past set that arrives while somebody else signs in is not handed in again, and an emptied one not at all', async () => {
  const page = effectScope()
  session.start({ id: 1009 })
  const [past, emptied] = page.run(() => ['2026-12-30', '2026-12-31'].map(answered))!
  for (const set of [past, emptied]) {
    newest(0)
    await set!.handIn(lost)
  }
  emptied!.answers.value = []
  page.stop()
  service.mockImplementationOnce(async () => {
    session.start({ id: 1010 })
    return { id: 3 }
  })
  await sendPastSets()
  session.start({ id: 1009 })
  await sendPastSets()
  expect(sentDays()).toEqual(['2026-12-30'])
})

test('each subject has a set of its own, and one that an earlier version has kept goes on', () => {
  const answersFor = (basic_type: number) => {
    session.start({ id: 1007, basic_type })
    return daySet('daily set', '2027-01-02', to).answers
  }
  const answer = [{ exam_id: 7, answer: 'B' }]
  answersFor(1).value = answer
  expect([2, 1].map(subject => answersFor(subject).value)).toEqual([[], answer])

  const earlier = [{ exam_id: 8, answer: 'C' }]
  draft<readonly object[]>('daily set 2027-01-02', undefined, []).value = earlier
  expect(answersFor(2).value).toEqual(earlier)
})

test('a set that is on its way is remembered as the one of the person who has sent it', async () => {
  session.start({ id: 1003 })
  const set = answered('2027-01-02')
  const unsent = () => localStorage.getItem('unsentSets1003')
  newest(0)
  await set.handIn(async () => {
    expect(unsent()).toContain('2027-01-02') // the app may end here
    session.start({ id: 1004 })
    return undefined
  })
  expect(unsent()).toContain('2027-01-02')
  expect(localStorage.getItem('unsentSets1004')).toBeNull()
})

test('a set that arrives unnoticed is handed in once, and the same answers given anew are another set', async () => {
  session.start({ id: 1002 })
  const send = vi.fn(lost)
  for (const [before, after] of [
    [3, 4],
    [4, 5],
  ] as const) {
    const set = answered('2027-01-02')
    newest(before)
    await set.handIn(send)
    newest(after)
    expect(await set.handIn(send)).toEqual({ id: after })
    expect(set.answers.value).toEqual([])
  }
  expect(send).toHaveBeenCalledTimes(2)
})

test('an answer that is changed while its set is handed in is kept', async () => {
  const set = answered('2027-01-02')
  const late = { exam_id: 7, answer: 'C' }
  newest(0)
  await set.handIn(async () => {
    set.answers.value = [late]
    return { id: 1 }
  })
  expect(set.answers.value).toEqual([late])
})

test('a set that waits for its turn is not handed in as the answers of somebody who signs in meanwhile', async () => {
  session.start({ id: 1005 })
  const [first, second] = ['2027-01-01', '2027-01-02'].map(answered)
  const send = vi.fn(lost)
  newest(0)
  const sent = [first!.handIn(lost), second!.handIn(send)]
  session.start({ id: 1006 })
  newest(0)
  await Promise.all(sent)
  expect(send).not.toHaveBeenCalled()
})
