import { choiceShapes, shapeOf, type AnswerShape } from '../questionTypes'
import type { QuestionItem } from '../types'

/** How a page takes answers. A page without a rule shows everything, and nothing can be answered. */
export interface Rule {
  /** Answers of these shapes are given by the tap on an option; the others by a button. */
  onTap: readonly AnswerShape[]
  /** An answer is judged and explained, and stays. Otherwise it is recorded in silence, and can be changed. */
  judges: boolean
  /** The first answer to a question leads on to the next one. */
  movesOn?: boolean
  /** A multiple choice takes one option, too. */
  takesOne?: boolean
  /** To untick every option of a multiple choice is an answer, too. */
  takesNothing?: boolean
}

const singleChoices: readonly AnswerShape[] = ['one', 'trueOrFalse']

export const rules = {
  confirmFirst: { onTap: [], judges: true },
  judgedOnTap: { onTap: singleChoices, judges: true },
  silent: { onTap: singleChoices, judges: false, movesOn: true },
  changeable: { onTap: choiceShapes, judges: false },
  oneOption: { onTap: choiceShapes, judges: false, takesOne: true },
} as const satisfies Record<string, Rule>

/** Whether a question has something that waits for its button: a choice, or the text of a short answer. */
export function isToConfirm(question: QuestionItem, { onTap, judges }: Rule): boolean {
  const shape = shapeOf(question)
  if (shape === 'gap' || onTap.includes(shape)) return false
  if (shape === 'text') return Boolean(question.edit)
  return !question.chooes && (judges || Boolean(question.isinit))
}
