import type { QuestionItem } from '@/areas/question'
import type { PaperPart } from '../types'

/** A question of the paper that the app brings along. */
interface SampleQuestion extends Omit<QuestionItem, 'tof' | 'sort' | 'knowledge_point'> {
  tof: null
  knowledge_point: null
  /** Its number in the whole paper, from 1, and its place there, from 0. */
  num: number
  index: number
  userAnswer: string[]
}

type SamplePart = Omit<PaperPart, 'exams'> & {
  exam_type: 1
  userAnswer: string[]
  exams: SampleQuestion[]
}

const remark = '请从A、B、C、D、E五个备选答案中选择一个最佳答案。'
const firstId = 16889

const sketches = [
  { id: 41, name: '第一部分', alias_name: '单选题', count: 10 },
  { id: 42, name: '第二部分', alias_name: '单选题', count: 25 },
  { id: 43, name: '第三部分', alias_name: '单选题', count: 30 },
  { id: 44, name: '第四部分', alias_name: '单选题', count: 30 },
  { id: 45, name: '第五部分', alias_name: '共用题干单选题', count: 25 },
]

/** How many questions in a row share a case. */
const runs = [2, 3, 3, 3, 4, 2, 2, 3, 3]
const firstShared = 96

/** What some questions show, by their number. */
const media: Record<number, Pick<QuestionItem, 'iv_type' | 'img_video'>> = {
  14: { iv_type: 1, img_video: '/static/study/guide.png' },
  27: { iv_type: 1, img_video: '/static/study/no-data.png' },
  51: { iv_type: 3, img_video: '/service/media/lesson.mp4' },
  80: { iv_type: 3, img_video: '/service/media/lesson.mp4' },
}

/** The case that a question shares with its neighbours, repeated in each of them. */
function sharedCase(num: number): string {
  let from = firstShared
  const run = runs.findIndex(count => num < (from += count))
  return num < firstShared
    ? ''
    : `病人，${run % 2 ? '女' : '男'}，${46 + run * 3}岁，因急性胃肠炎入院，遵医嘱静脉输液。`
}

/** Each question is another infusion. */
function question(num: number, index = num - 1): SampleQuestion {
  const [drops, hours] = [20 + 5 * (num % 9), 2 + (num % 5)]
  const volume = (drops * hours * 60) / 15
  const place = (num * 3) % 5
  const letters = [...'ABCDE']
  return {
    id: firstId + index,
    name: `${sharedCase(num)}输液${volume}ml，点滴系数为15，要求${hours}小时输完，每分钟滴数为`,
    type: 1,
    option: letters.map((letter, at) => ({
      name: letter,
      text: `${drops + (at - place) * 3}滴`,
      value: letter,
    })),
    answer: letters[place]!,
    tof: null,
    analyze: `每分钟滴数=${volume}×15÷（${hours}×60）=${drops}。`,
    analyze_file: '',
    file_type: 0,
    iv_type: 0,
    img_video: '',
    ...media[num],
    knowledge_point: null,
    star: 0,
    num,
    index,
    userAnswer: [],
  }
}

/** A paper of five parts and 120 questions, which nobody has answered yet. */
export function samplePaper(): SamplePart[] {
  let num = 0
  return sketches.map(({ count, ...part }) => ({
    ...part,
    exam_type: 1,
    remark,
    userAnswer: [],
    exams: Array.from({ length: count }, () => question(++num)),
  }))
}
