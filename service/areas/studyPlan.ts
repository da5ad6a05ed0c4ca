import type { StudyPlanCategory, StudyPlanDay, StudyPlanItem } from '../../src/areas/daily/plan/types'
import { timeFormat } from '../../src/utils/dates'
import { get, type Call } from '../core'
import { userOf } from './accounts'
import { courses } from './courses/banks'

const [bank] = courses as [(typeof courses)[number]]
const chapter_id = bank.chapters[1]!.id

const item = (plan_time: string, name: string, type: number, status: number): StudyPlanItem => ({
  plan_time,
  name,
  type,
  status,
  course_id: bank.id,
  chapter_id,
})

/** Both generations of the service know plans of their own, and share the user's. */
const generations: Record<string, { plans: StudyPlanCategory[]; today: StudyPlanItem[] }> = {
  study: {
    plans: [
      { id: -1, name: '个人计划' },
      { id: 3, name: '30天冲刺计划' },
    ],
    today: [
      item('08:00', '循环系统疾病病人的护理：练习30题', 1, 1),
      item('20:00', '错题重做：基础护理知识和技能', 1, 0),
      item('12:30', '病人的卧位与安全（视频）', 2, 0),
    ],
  },
  studyV2: {
    plans: [
      { id: 3, name: '30天冲刺计划（新）' },
      { id: 7, name: '90天系统计划' },
    ],
    today: [
      item('07:30', '心肌梗死病人的护理（视频）', 2, 0),
      item('20:00', '循环系统疾病病人的护理：考试', 1, 0),
    ],
  },
}

/** Every day of the asked month. Only today holds something; the user's own plan and a newcomer's hold nothing. */
function month(call: Call, today: StudyPlanItem[]): StudyPlanDay[] {
  const planned = userOf(call).basic_type && call.number('cate_id') !== -1
  const ym = call.required('ym')
  const [year, number] = ym.split('-').map(Number) as [number, number]
  const now = timeFormat(Date.now() / 1000, 'yyyy-MM-dd')
  return Array.from({ length: new Date(year, number, 0).getDate() }, (_, index) => {
    const day = `${ym}-${String(index + 1).padStart(2, '0')}`
    return { day, plans: planned && day === now ? today : [] }
  })
}

for (const [name, { plans, today }] of Object.entries(generations)) {
  get('index', `${name}/get_basics`, call => userOf(call) && { list: plans })
  get('index', `${name}/plan`, call => ({ lists: month(call, today) }))
}
