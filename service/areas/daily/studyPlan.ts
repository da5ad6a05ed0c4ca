import type { StudyPlanCategory, StudyPlanDay, StudyPlanItem } from '@/areas/daily/plan/types'
import { timeFormat } from '@/utils/dates'
import { get, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { chapterOf } from '../lessons/courses'
import { chapterRate } from '../lessons/study'
import { answeredSince, midnight } from '../question/records'

type Sketch = Omit<StudyPlanItem, 'status'> & { wasDoneEarly?: true }

const practise = (plan_time: string, name: string, chapter_id = 1012): Sketch => {
  return { plan_time, name, type: 1, course_id: 101, chapter_id }
}
const watch = (plan_time: string, name: string): Sketch => {
  return { plan_time, name, type: 2, course_id: 11018, chapter_id: 110181 }
}

/** Once its questions were answered today, or its film was seen. The members of a class have begun early. */
function isDone(call: Call, { type, chapter_id, wasDoneEarly }: Sketch): boolean {
  if (wasDoneEarly && userOf(call).im_account) return true
  if (type === 2) return chapterRate(call, chapterOf(Number(chapter_id))!) >= 90
  return answeredSince(call.world, userOf(call).id, midnight(), Number(chapter_id)) > 0
}

interface Generation {
  plans: StudyPlanCategory[]
  today: Sketch[]
  tomorrow: Sketch[]
}

/** The older and the newer pages offer different plans. The user's own plan is the same. */
const generations: Record<string, Generation> = {
  study: {
    plans: [
      { id: -1, name: '个人计划' },
      { id: 3, name: '30天冲刺计划' },
    ],
    today: [
      { ...practise('08:00', '循环系统疾病病人的护理：练习30题'), wasDoneEarly: true },
      practise('20:00', '护理程序：把做错的再做一遍', 10111),
    ],
    tomorrow: [
      practise('20:00', '循环系统疾病病人的护理：练习30题'),
      watch('08:00', '生命体征的评估（视频）'),
      practise('12:30', '护理程序：练习10题', 10111),
    ],
  },
  studyV2: {
    plans: [
      { id: 3, name: '30天冲刺计划（新）' },
      { id: 7, name: '90天系统计划' },
    ],
    today: [watch('07:30', '生命体征的评估（视频）')],
    tomorrow: [
      watch('07:30', '生命体征的评估：再看一遍（视频）'),
      practise('20:00', '循环系统疾病病人的护理：考试'),
    ],
  },
}

/** Every day of a month. Only today and tomorrow have entries, and none in the user's own plan or for newcomers. */
function month(call: Call, { today, tomorrow }: Generation): StudyPlanDay[] {
  const planned = userOf(call).basic_type && call.number('cate_id') !== -1
  const ym = call.required('ym')
  const [year, number] = ym.split('-').map(Number) as [number, number]
  const dayIn = (days: number) => timeFormat(Date.now() / 1000 + days * 86_400, 'yyyy-MM-dd')
  const plans: Record<string, StudyPlanItem[]> = planned
    ? {
        [dayIn(0)]: today.map(item => ({ ...item, status: isDone(call, item) ? 1 : 0 })),
        [dayIn(1)]: tomorrow.map(item => ({ status: 0, ...item })),
      }
    : {}
  return Array.from({ length: new Date(year, number, 0).getDate() }, (_, index) => {
    const day = `${ym}-${String(index + 1).padStart(2, '0')}`
    return { day, plans: plans[day] ?? [] }
  })
}

for (const [name, generation] of Object.entries(generations)) {
  get('index', `${name}/get_basics`, call => userOf(call) && { list: generation.plans })
  get('index', `${name}/plan`, call => ({ lists: month(call, generation) }))
}
