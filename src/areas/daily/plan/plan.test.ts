import { expect, test } from 'vitest'
import { itemsOf, mergePlans, targetOf } from './plan'
import type { StudyPlanItem } from './types'

test('plans of both generations are listed once, the own one last', () => {
  const merged = mergePlans(
    [
      { id: -1, name: '个人计划' },
      { id: 1, name: '冲刺' },
    ],
    [
      { id: 1, name: '冲刺（新）' },
      { id: -1, name: '我的' },
      { id: 2, name: '系统' },
    ],
  )
  expect(merged.map(({ name }) => name)).toEqual(['冲刺', '系统', '个人计划'])
})

test("a day's items of both generations follow one another by time", () => {
  const item = (plan_time: string, name: string) => ({ plan_time, name }) as StudyPlanItem
  const day = (date: string, ...plans: StudyPlanItem[]) => ({ day: `2026-03-${date}`, plans })
  const first = [day('16', item('06:00', '昨天')), day('17', item('08:00', 'a'), item('20:00', 'b'))]
  const second = [day('17', item('07:30', 'c'), item('08:00', 'd'))]
  expect(itemsOf('2026-03-17', first, second).map(({ name }) => name)).toEqual(['c', 'a', 'd', 'b'])
  expect(itemsOf('2026-03-18', first, second)).toEqual([])
})

test('an item opens where it is done', () => {
  const item = { course_id: 1, chapter_id: 2 } as StudyPlanItem
  const routes = [1, 2, 3].flatMap(type =>
    [false, true].map(playsInPage => targetOf({ ...item, type }, playsInPage)?.[0]),
  )
  expect(routes).toEqual([
    'pages1/topic_list/practice',
    'pages1/topic_list/practice',
    'pages1/video_list/video_look',
    'pages1/video_list/video_look_new',
    undefined,
    undefined,
  ])
})
