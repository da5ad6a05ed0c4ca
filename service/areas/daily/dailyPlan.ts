import { Done, get, perWorld, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'

/** What a user's daily questions are drawn from, and when to remind of them. */
interface DailyPlan {
  ids: string
  remind_time: string
  status: boolean
}

const plans = perWorld(() => new Map<number, DailyPlan>())

const parts = [
  ['基础护理', 860],
  ['内科护理', 1240],
  ['外科护理', 980],
  ['妇产科护理', 520],
  ['儿科护理', 460],
].map(([name, exam_num], index) => ({
  id: index + 1,
  name: name as string,
  exam_num: exam_num as number,
}))

get('index', 'every/plan', (call: Call) => ({
  info: {
    remind_time: plans(call.world).get(userOf(call).id)?.remind_time ?? '20:00',
    exam_text: '每天<b>5</b>题，坚持一个月就是<b>150</b>题。',
  },
  lists: [{ id: 'all', name: '全部科目', exam_num: 4060 }, ...parts],
  avatars: [1, 2, 3].map(number => `/service/media/avatar-${number}.png`),
}))

post('index', 'every/plan_action', call => {
  const ids = call.text('ids')
  if (!ids) throw new Refuse('请至少选择一个科目')
  const remind_time = call.required('remind_time')
  plans(call.world).set(userOf(call).id, { ids, remind_time, status: call.text('status') === 'true' })
  return new Done('保存成功')
})

post('index', 'study/student_plan', call => {
  userOf(call)
  for (const field of ['begin_time', 'end_time', 'study_status', 'study_base', 'study_know', 'study_level'])
    call.required(field)
  return new Done('提交成功')
})
