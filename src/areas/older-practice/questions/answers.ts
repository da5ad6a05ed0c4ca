import {
  answeredRight,
  isChoice,
  isRightAnswer,
  rightAnswer,
  shapeOf,
  type OptionLook,
  type QuestionItem,
  type QuestionOption,
} from '@/areas/question'

/** Whether an answer that was handed in is right. Nobody judges texts: they count as wrong. */
export const wasRight = (question: QuestionItem) =>
  isChoice(question) && isRightAnswer(question, question.check_answer)

/** Whether it is one of those that 只看错题 shows. A gap to be filled in can't be answered, so it went neither way. */
export const wentWrong = (question: QuestionItem) => shapeOf(question) !== 'gap' && !wasRight(question)

/**
 * How an option is drawn. Of a single choice only the person's own option is marked, unless `marksRight` asks for the
 * right one; of a multiple choice each tells whether it belongs to the answer.
 */
export function optionLook(
  question: QuestionItem,
  { value, isActive }: QuestionOption,
  { isJudged, marksRight = false }: { isJudged: boolean; marksRight?: boolean },
): OptionLook {
  if (!isJudged) return isActive ? 'chosen' : 'plain'
  const shape = shapeOf(question)
  const right = rightAnswer(question)
  if (shape === 'several') return right.split(',').includes(value) ? 'right' : 'wrong'
  if (marksRight && shape === 'one') return value === right ? 'right' : 'plain'
  if (value !== question.answerResult) return 'plain'
  return answeredRight(question) ? 'right' : 'wrong'
}
