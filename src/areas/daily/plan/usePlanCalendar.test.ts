import { beforeEach, expect, test, vi } from 'vitest'
import type { StudyPlanDay } from './types'
import { usePlanCalendar } from './usePlanCalendar'

/** What waits for the service, by its path and month, such as "index/study/plan 2027-01". */
const asked = vi.hoisted(() => new Map<string, (reply: object) => void>())
vi.mock('@/request', async original => ({
  ...(await original<object>()),
  cm: (path: string, { ym }: { ym: string }) => new Promise(answer => asked.set(`${path} ${ym}`, answer)),
}))
vi.mock('@/phone/pages', async load => ({ ...(await load<object>()), usePage: () => ({ seen: true }) }))
vi.useFakeTimers({ now: new Date(2027, 0, 10) })
beforeEach(() => {
  asked.clear()
  localStorage.clear()
})

async function answer(request: string, reply: object): Promise<void> {
  await vi.waitUntil(() => asked.has(request))
  asked.get(request)!(reply)
  asked.delete(request)
}

async function answerPlans(ym: string): Promise<void> {
  await answer(`index/study/get_basics ${ym}`, { list: [{ id: 3, name: '冲刺' }] })
  await answer(`index/studyV2/get_basics ${ym}`, { list: [] })
}

const item = (plan_time: string) => ({ plan_time, name: plan_time, type: 1, status: 0 })
const days = (day: string, ...times: string[]) =>
  ({ lists: [{ day, plans: times.map(item) }] }) as unknown as { lists: StudyPlanDay[] }

async function answerMonth(ym: string): Promise<void> {
  await answer(`index/study/plan ${ym}`, days(`${ym}-10`, '20:00', '08:00'))
  await answer(`index/studyV2/plan ${ym}`, days(`${ym}-10`, '07:00'))
}

test('a day comes in the order of time, and after a tap in the order of the service', async () => {
  const { load, items, showDay } = usePlanCalendar()
  const times = () => items.value?.map(({ plan_time }) => plan_time)
  const loading = load()
  await answerPlans('2027-01')
  await answerMonth('2027-01')
  await loading
  expect(times()).toEqual(['07:00', '08:00', '20:00'])
  showDay('2027-01-10')
  expect(times()).toEqual(['20:00', '08:00', '07:00'])
})

test('one generation of the service is enough, if the other refuses', async () => {
  const refusal = { code: 0, msg: '接口不存在', data: null, requestFail: true }
  const { load, items, lacks } = usePlanCalendar()
  const loading = load()
  await answer('index/study/get_basics 2027-01', refusal)
  await answer('index/studyV2/get_basics 2027-01', { list: [{ id: 3, name: '冲刺' }] })
  await answer('index/study/plan 2027-01', refusal)
  await answer('index/studyV2/plan 2027-01', days('2027-01-10', '07:00'))
  await loading
  expect([items.value?.length, lacks.value]).toEqual([1, undefined])
})

test('only the newest month is shown, also when its plans are asked for meanwhile', async () => {
  const { load, month, showMonth, renewPlans } = usePlanCalendar()
  void load()
  await answerPlans('2027-01')
  await vi.waitUntil(() => asked.has('index/study/plan 2027-01'))
  showMonth('2027-02')
  renewPlans()
  await answerPlans('2027-02')
  await answerMonth('2027-02')
  await answerMonth('2027-01')
  await vi.waitFor(() => expect(month.value[0]?.day).toBe('2027-02-10'))
})

test('a day of another month than the one shown is asked for', async () => {
  const { items, showMonth, showDay } = usePlanCalendar()
  showMonth('2027-02')
  await answerPlans('2027-02')
  await answerMonth('2027-02')
  await answerMonth('2027-01')
  await vi.waitFor(() => expect(items.value).toHaveLength(3))
  showDay('2027-03-10')
  expect(items.value).toBeUndefined()
  await answerMonth('2027-03')
  await vi.waitFor(() => expect(items.value).toHaveLength(3))
})
