import type { QuestionItem } from '@/areas/question'
import { wasRight, wentWrong } from './answers'

export type CellLook = 'answered' | 'current' | 'open' | 'right' | 'wrong'

const progress = (question: QuestionItem, isCurrent: boolean): CellLook =>
  isCurrent ? 'current' : question.chooes ? 'answered' : 'open'

interface AnswerCard {
  legend: readonly (readonly [CellLook, string])[]
  look(question: QuestionItem, isCurrent: boolean): CellLook
  /** A line under the numbers, or a button. */
  hint?: string
  button?: string
  /** The button hands the paper in; else it only closes the card. */
  handsIn?: boolean
}

const underWay: AnswerCard = {
  legend: [
    ['answered', '已答'],
    ['current', '在答'],
    ['open', '未答'],
  ],
  look: progress,
}

export type AnswerCardKind = 'practice' | 'exam' | 'mockExam' | 'analysis'

/** What the numbers of all questions tell, by what the page is there for. */
export const answerCards: Record<AnswerCardKind, AnswerCard> = {
  practice: { ...underWay, hint: '选择题号可直接跳转到相应试题' },
  mockExam: underWay,
  exam: { ...underWay, button: '交卷并查看结果', handsIn: true },
  analysis: {
    legend: [
      ['right', '正确'],
      ['wrong', '错误'],
    ],
    look: question => (wasRight(question) ? 'right' : wentWrong(question) ? 'wrong' : 'open'),
    button: '关闭',
  },
}
