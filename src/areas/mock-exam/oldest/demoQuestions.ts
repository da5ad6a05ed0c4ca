import type { QuestionType } from '@/areas/question'

/** A question that is made for trying the exam. */
export interface DemoQuestion {
  type: QuestionType
  title: string
  /** The letter of the right option. */
  answer: string
  answerSheet: { value: string; name: string }[]
  answerDoubt: string
  /** The letter that was chosen. */
  answerResult?: string
}

const optionsOf = (names: readonly string[]) => names.map((name, index) => ({ value: 'ABCDE'[index]!, name }))
const yesOrNo = ['是', '否']

function question(
  type: QuestionType,
  title: string,
  names: readonly string[],
  answer: string,
  answerDoubt: string,
) {
  return { type, title, answer, answerSheet: optionsOf(names), answerDoubt }
}

/** These come first, and are the same each time. */
const first = (): DemoQuestion[] => [
  question(
    1,
    '成人男性导尿时，导尿管插入的深度为',
    ['4~6cm', '8~10cm', '12~14cm', '20~22cm', '26~28cm'],
    'D',
    '男性尿道长18~20cm，插入20~22cm，见尿后再插入1~2cm。',
  ),
  question(2, '输液时茂菲滴管内的液面应保持在1/2~2/3。', yesOrNo, 'A', '液面过低时空气容易进入静脉。'),
  question(
    1,
    '测量血压时，袖带过窄会使测得的数值',
    ['偏高', '偏低', '不变', '无法测出'],
    'A',
    '袖带过窄，须用较高的压力才能阻断血流。',
  ),
  question(
    1,
    '使用冰袋降温时，冰袋不宜放在',
    ['前额', '腋下', '足底'],
    'C',
    '足底受冷会引起反射性末梢血管收缩，影响散热。',
  ),
]

/** Every exam is drawn anew: 199 to 498 questions. */
export async function getDataList(): Promise<DemoQuestion[]> {
  const drawn = Math.floor(500 * Math.random())
  const end = drawn < 200 ? drawn + 200 : drawn
  const list = first()
  for (let k = list.length + 1; k < end; k++) {
    const answer = Math.random() > 0.5 ? 'A' : 'B'
    const title = `这是随机生成的第 ${k} 题，请您猜一猜答案。`
    list.push(question(2, title, yesOrNo, answer, `这是随机生成的第 ${k} 题，题目解析内容。`))
  }
  return list
}
