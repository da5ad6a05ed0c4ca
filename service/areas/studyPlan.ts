import type { StudyPlanCategory, StudyPlanDay, StudyPlanItem } from '../../src/areas/daily/plan/types'
import { timeFormat } from '../../src/utils/dates'
import { get, type Call } from '../core'
import { userOf } from './accounts'
import { courses } from './courses/banks'

const [bank] = courses as [(typeof courses)[number]]
const chapter_id = bank.chapters[1]!.id

/** Type 1 is practised in the question bank, type 2 is watched. */
const item = (plan_time: string, name: string, type: number, status: number): StudyPlanItem => ({
  plan_time,
  name,
  type,
  status,
  ...(type === 1 ? { course_id: bank.id, chapter_id } : { course_id: 11018, chapter_id: 110181 }),
})

interface Generation {
  plans: StudyPlanCategory[]
  today: StudyPlanItem[]
  tomorrow: StudyPlanItem[]
}

/** Both generations of the service know plans of their own, and share the user's. */
const generations: Record<string, Generation> = {
  study: {
    plans: [
      { id: -1, name: '个人计划' },
      { id: 3, name: '30天冲刺计划' },
    ],
    today: [
      item('08:00', '循环系统疾病病人的护理：练习30题', 1, 1),
      item('20:00', '错题重做：基础护理知识和技能', 1, 0),
    ],
    tomorrow: [
      item('20:00', '循环系统疾病病人的护理：练习30题', 1, 0),
      item('08:00', '病人的卧位和安全（视频）', 2, 0),
      item('12:30', '错题重做：循环系统', 1, 0),
    ],
  },
  studyV2: {
    plans: [
      { id: 3, name: '30天冲刺计划（新）' },
      { id: 7, name: '90天系统计划' },
    ],
    today: [item('07:30', '心肌梗死病人的护理（视频）', 2, 0)],
    tomorrow: [
      item('07:30', '心力衰竭病人的护理（视频）', 2, 0),
      item('20:00', '循环系统疾病病人的护理：考试', 1, 0),
    ],
  },
}

/** Every day of the asked month: today and tomorrow hold something, the user's own plan and a newcomer's nothing. */
function month(call: Call, { today, tomorrow }: Generation): StudyPlanDay[] {
  const planned = userOf(call).basic_type && call.number('cate_id') !== -1
  const ym = call.required('ym')
  const [year, number] = ym.split('-').map(Number) as [number, number]
  const dayIn = (days: number) => timeFormat(Date.now() / 1000 + days * 86_400, 'yyyy-MM-dd')
  const plans: Record<string, StudyPlanItem[]> = planned ? { [dayIn(0)]: today, [dayIn(1)]: tomorrow } : {}
  return Array.from({ length: new Date(year, number, 0).getDate() }, (_, index) => {
    const day = `${ym}-${String(index + 1).padStart(2, '0')}`
    return { day, plans: plans[day] ?? [] }
  })
}

for (const [name, generation] of Object.entries(generations)) {
  get('index', `${name}/get_basics`, call => userOf(call) && { list: generation.plans })
  get('index', `${name}/plan`, call => ({ lists: month(call, generation) }))
}
