import type { WrittenQuestion } from './written'

/** A long chapter, calculated: every question is another patient, and every answer is right. */
export function circulation(count: number): WrittenQuestion[] {
  return Array.from({ length: count }, (_, n) => kinds[n % kinds.length]!(n))
}

const kinds = [pulsePressure, heartRate, dripTime, grade, hypertensive]

const patient = (n: number) => `病人，${n % 2 ? '男' : '女'}，${41 + ((n * 7) % 44)}岁。`

/** One right number among three others, at a place that depends on the question. */
function numbers(n: number, right: number, step: number, unit: string) {
  const place = (n * 3) % 4
  const option = [0, 1, 2, 3].map(at => `${right + (at - place) * step}${unit}`)
  return { type: 1 as const, option, answer: 'ABCD'[place]! }
}

function pulsePressure(n: number): WrittenQuestion {
  const [high, low] = [110 + ((n * 3) % 70), 66 + ((n * 2) % 14)]
  return {
    name: `${patient(n)}测得血压${high}/${low}mmHg，其脉压为`,
    ...numbers(n, high - low, 4, 'mmHg'),
    star: 1.5,
    skill_way: '用收缩压减去舒张压，再和30~40mmHg比一比。',
    analyze: `脉压是收缩压与舒张压之差：${high}-${low}=${high - low}mmHg。正常成人的脉压为30~40mmHg。`,
  }
}

function heartRate(n: number): WrittenQuestion {
  const rate = [100, 75, 60, 120, 50][(n * 2 + Math.floor(n / 25)) % 5]!
  return {
    name: `${patient(n)}心电图示窦性心律，R-R间期均为${60 / rate}秒，其心率为`,
    ...numbers(n, rate, 10, '次/分'),
    star: 3,
    skill_way: '60除以R-R间期的秒数，就是每分钟的心率。',
    analyze: `心率=60÷R-R间期=60÷${60 / rate}=${rate}次/分。`,
  }
}

function dripTime(n: number): WrittenQuestion {
  const [drops, hours] = [20 + 5 * (n % 3), 4 + (Math.floor(n / 5) % 5)]
  const volume = (drops * hours * 60) / 15
  return {
    name: `${patient(n)}慢性心力衰竭，遵医嘱输液${volume}ml，每分钟${drops}滴，点滴系数为15，输完需要`,
    ...numbers(n, hours, 1, '小时'),
    star: 4,
    skill_way: '先把小时换算成分钟，再代入公式。',
    analyze: `输液时间=液体总量×点滴系数÷（每分钟滴数×60）=${volume}×15÷（${drops}×60）=${hours}小时。`,
  }
}

function grade(n: number): WrittenQuestion {
  const level = n % 3
  const [high, low] = [140 + level * 20 + ((n * 3) % 19), 90 + level * 10 + (n % 9)]
  return {
    type: 1,
    name: `${patient(n)}多次非同日测量血压，平均为${high}/${low}mmHg，其高血压属于`,
    option: ['1级', '2级', '3级', '单纯收缩期高血压'],
    answer: 'ABC'[level]!,
    star: 2.5,
    skill_way: '收缩压和舒张压级别不同时，按较高的一级算。',
    analyze: '1级：140~159和（或）90~99mmHg；2级：160~179和（或）100~109mmHg；3级：≥180和（或）≥110mmHg。',
  }
}

function hypertensive(n: number): WrittenQuestion {
  const high = [n % 18, 22 + (n % 30), (n * 5) % 17, 21 + ((n * 3) % 40)].map(more => 120 + more)
  const option = high.map((value, at) => `${value}/${70 + ((n + at) % 18)}mmHg`)
  return {
    type: 2,
    name: `未使用降压药物的情况下，下列诊室血压达到高血压诊断标准的有（第${Math.floor(n / 5) + 1}组）`,
    option,
    answer: 'B,D',
    star: 3.5,
    skill_way: '收缩压和舒张压，有一个达到标准就算。',
    analyze: '诊室血压的诊断标准为收缩压≥140mmHg和（或）舒张压≥90mmHg。',
  }
}
