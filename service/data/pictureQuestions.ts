import type { WrittenQuestion } from './written'

/** Questions about one picture. */
const about =
  (picture: string) =>
  (name: string, option: string[], answer: string, analyze: string, star: number): WrittenQuestion => ({
    type: 1,
    name,
    option,
    answer,
    analyze,
    star,
    img_video: `/service/media/question-${picture}.png`,
    iv_type: 1,
  })

const [ecg, heart] = [about('ecg'), about('heart')]
const [injection, temperature] = [about('injection'), about('temperature')]

export const ecgQuestions = [
  ecg(
    '图中提前出现的宽大畸形波群是',
    ['房性期前收缩', '室性期前收缩', '心室扑动', '右束支传导阻滞'],
    'B',
    '该QRS波群提前出现，宽大畸形，其前没有相关的P波，其后有完全性代偿间歇，是室性期前收缩。',
    3,
  ),
  ecg(
    '按图中的走纸速度，横向每一小格代表的时间是',
    ['0.02秒', '0.04秒', '0.1秒', '0.2秒'],
    'B',
    '走纸速度为25mm/s时，横向1mm（一小格）代表0.04秒，五小格代表0.2秒。',
    2,
  ),
  ecg(
    '该病人的期前收缩每分钟多于5次时，护士应首先',
    ['嘱病人下床活动', '报告医生并备好抢救药物', '停止心电监护', '给予高脂饮食'],
    'B',
    '频发室性期前收缩可能发展为室性心动过速甚至心室颤动，应立即报告医生，备好抢救药物和除颤仪。',
    3.5,
  ),
]

export const heartQuestions = [
  heart(
    '图中标注为B的心腔是',
    ['右心房', '右心室', '左心房', '左心室'],
    'B',
    '图中A为右心房，B为右心室，C为左心房，D为左心室。',
    1,
  ),
  heart(
    '二尖瓣位于图中哪两个心腔之间',
    ['A与B', 'A与C', 'B与D', 'C与D'],
    'D',
    '二尖瓣位于左心房（C）与左心室（D）之间，三尖瓣位于右心房（A）与右心室（B）之间。',
    2,
  ),
  heart(
    '室壁最厚的心腔是图中的',
    ['A', 'B', 'C', 'D'],
    'D',
    '左心室（D）要把血液泵入主动脉，承受的压力最大，室壁也最厚。',
    2,
  ),
]

export const injectionQuestions = [
  injection(
    '采用十字法定位臀大肌注射，应选择图中的',
    ['A区', 'B区', 'C区', 'D区'],
    'B',
    '十字法将一侧臀部分为四个象限，外上象限避开内角为注射区，即图中的B区。',
    3,
  ),
  injection(
    '注射时避开图中的内侧区域，主要是为了防止损伤',
    ['股神经', '坐骨神经', '腓总神经', '胫神经'],
    'B',
    '坐骨神经经梨状肌下孔出骨盆，在臀部的内侧下行，注射时损伤它可引起下肢瘫痪。',
    2.5,
  ),
]

export const temperatureQuestions = [
  temperature(
    '图中的热型是',
    ['稽留热', '弛张热', '间歇热', '不规则热'],
    'B',
    '体温在39℃以上，24小时内波动超过1℃，而最低时仍高于正常，属于弛张热，常见于败血症和风湿热。',
    3,
  ),
  temperature(
    '病人住院第4日的最高体温约为',
    ['38.0℃', '39.4℃', '39.9℃', '41.0℃'],
    'C',
    '体温单上第4日的最高点接近40℃，约为39.9℃。',
    1,
  ),
]
