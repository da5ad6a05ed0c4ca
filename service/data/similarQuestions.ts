import type { WrittenQuestion } from './written'

/** Questions like those of the chapter on the nursing process, to strengthen what went wrong there. */
export const similarQuestions: WrittenQuestion[] = [
  {
    type: 1,
    name: '下列护理诊断的陈述，正确的是',
    option: [
      '肺炎：与细菌感染有关',
      '体温过高：与肺部感染有关',
      '发热：与体温39℃有关',
      '缺氧：与护士未及时吸氧有关',
    ],
    answer: 'B',
    star: 3,
    analyze:
      '护理诊断陈述的是病人对健康问题的反应及其相关因素。肺炎是医疗诊断；发热与体温39℃是同一件事；把原因归于护士的过失，会引起法律纠纷。',
  },
  {
    type: 3,
    name: '护理评估只在病人入院时进行一次。',
    answer: '0',
    tof: 0,
    star: 1,
    analyze: '护理评估贯穿护理程序的始终：病情变化、实施措施前后和出院前都要评估。',
  },
  {
    type: 5,
    name: '病人，女，66岁，髋关节置换术后第2天，不敢翻身，骶尾部皮肤发红。请写出一个护理诊断和两项护理措施。',
    answer: '',
    ref_answer:
      '护理诊断：有皮肤完整性受损的危险，与术后活动受限、骶尾部长期受压有关。护理措施：①每2小时协助翻身一次，使用减压床垫；②保持皮肤清洁干燥，每班检查受压部位。',
    star: 4,
    analyze: '先写问题，再写相关因素；措施要具体，写明做什么和多久做一次。',
  },
]

/** What is asked after a lesson. */
export const quiz: WrittenQuestion[] = [
  {
    type: 1,
    name: '测量血压时，袖带下缘距肘窝的距离为',
    option: ['1~2cm', '2~3cm', '3~4cm', '4~5cm'],
    answer: 'B',
    analyze: '袖带下缘距肘窝2~3cm，松紧以能插入一指为宜。',
  },
  {
    type: 2,
    name: '会使测得的血压值偏高的情况有',
    option: ['袖带过窄', '袖带过松', '袖带过紧', '手臂位置低于心脏', '手臂位置高于心脏'],
    answer: 'A,B,D',
    analyze:
      '袖带过窄、过松或手臂低于心脏水平时，测得值偏高；袖带过宽、过紧或手臂高于心脏水平时，测得值偏低。',
  },
  {
    type: 3,
    name: '偏瘫病人应在健侧肢体测量血压。',
    answer: '1',
    tof: 1,
    analyze: '患侧肢体血液循环不良，测得值不能反映真实的血压。',
  },
  {
    type: 1,
    name: '需要密切观察血压的病人，应做到“四定”。不属于“四定”的是',
    option: ['定时间', '定部位', '定体位', '定护士', '定血压计'],
    answer: 'D',
    analyze: '“四定”是定时间、定部位、定体位、定血压计。',
  },
  {
    type: 5,
    name: '血压听不清需要重测时，应当怎样做？',
    answer: '',
    ref_answer: '先将袖带内的气体驱尽，使汞柱降至0点，稍等片刻后再测；必要时做双侧对照。',
    analyze: '连续加压会使肢体淤血，测得值不准。',
  },
]
