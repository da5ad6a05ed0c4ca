import type { WrittenQuestion } from './written'
import { nursing } from './nursing'
import { nursingProcess } from './nursingProcess'

const statement = (name: string, tof: 0 | 1, analyze: string): WrittenQuestion => {
  return { type: 3, name, answer: String(tof), tof, analyze }
}
const essay = (name: string, ref_answer: string): WrittenQuestion => ({
  type: 5,
  name,
  answer: '',
  ref_answer,
})

const [, , several, fever, , formula, goals, , film, judgement] = nursingProcess

/** A short paper in three parts of four questions, with everything that a question of an exam can show. */
export const mockPaper: WrittenQuestion[] = [
  nursingProcess[0]!,
  fever!,
  formula!,
  film!,
  several!,
  goals!,
  ...nursing.filter(({ type }) => type === 2).slice(0, 2),
  judgement!,
  statement(
    '为昏迷病人进行口腔护理时，应协助病人漱口。',
    0,
    '昏迷病人不能自主吞咽，漱口容易引起误吸，因此禁止漱口。',
  ),
  essay(
    '简述无菌技术操作中取用无菌溶液的注意事项。',
    '①核对瓶签、有效期，检查溶液有无浑浊、沉淀和变色。②不可将物品伸入瓶内蘸取。③倒出的溶液不可再倒回瓶内。④剩余溶液注明开瓶时间，24小时内有效。',
  ),
  essay(
    '简述静脉输液时发生急性肺水肿的处理。',
    '①立即停止输液，通知医生。②协助病人取端坐位，双腿下垂。③高流量吸氧，湿化瓶内加20%~30%乙醇。④遵医嘱给予镇静、平喘、强心、利尿和扩血管药物。⑤必要时四肢轮扎。',
  ),
]
