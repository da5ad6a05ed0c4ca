import {
  answeredRight,
  isChoice,
  isRightAnswer,
  rightAnswer,
  type OptionLook,
  type QuestionItem,
  type QuestionOption,
} from '@/areas/question'

const handedIn = ({ check_answer }: QuestionItem) => String(check_answer ?? '').trim()

/** Whether an answer that was handed in is right. Nobody judges texts: as in the result, whatever is written counts. */
export const wasRight = (question: QuestionItem) =>
  isChoice(question) ? isRightAnswer(question, handedIn(question)) : handedIn(question) !== ''

/** Whether it is one of those that 只看错题 shows. What was left out went neither way. */
export const wentWrong = (question: QuestionItem) => handedIn(question) !== '' && !wasRight(question)

/**
 * How an option is drawn. Of a single choice only the person's own option is marked, unless `marksRight` asks for the
 * right one; of a multiple choice each tells whether it belongs to the answer.
 */
export function lookOf(
  question: QuestionItem,
  { value, isActive }: QuestionOption,
  { isJudged, marksRight = false }: { isJudged: boolean; marksRight?: boolean },
): OptionLook {
  if (!isJudged) return isActive ? 'chosen' : 'plain'
  const right = rightAnswer(question)
  if (question.type === 2) return right.split(',').includes(value) ? 'right' : 'wrong'
  if (marksRight && question.type === 1) return value === right ? 'right' : 'plain'
  if (value !== question.answerResult) return 'plain'
  return answeredRight(question) ? 'right' : 'wrong'
}
