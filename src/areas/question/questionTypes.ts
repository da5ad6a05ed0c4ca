import type { QuestionItem, QuestionType } from './types'

/** How questions are answered. A gap can't be: there is nothing to choose or to write. */
export type AnswerShape = 'one' | 'several' | 'trueOrFalse' | 'gap' | 'text'

export const questionTypes: Record<QuestionType, { name: string; shape: AnswerShape }> = {
  1: { name: '单选', shape: 'one' },
  2: { name: '多选', shape: 'several' },
  3: { name: '判断', shape: 'trueOrFalse' },
  4: { name: '填空', shape: 'gap' },
  5: { name: '简答', shape: 'text' },
}

type Typed = { type: number; option?: readonly unknown[] }
/** Empty for a type that the app doesn't know. */
const typeOf = ({ type }: Typed): Partial<(typeof questionTypes)[QuestionType]> =>
  questionTypes[type as QuestionType] ?? {}
export const typeName = (question: Typed) => typeOf(question).name

/** A choice without any options is a gap, too: whatever waits for its answer would wait for ever. */
export function shapeOf(question: Typed): AnswerShape {
  const { shape = 'one' } = typeOf(question)
  const isEmpty = question.option?.length === 0 && (shape === 'one' || shape === 'several')
  return isEmpty ? 'gap' : shape
}

/** Those with options to choose from. */
export const choiceShapes: readonly AnswerShape[] = ['one', 'several', 'trueOrFalse']
export const isChoice = (question: QuestionItem) => choiceShapes.includes(shapeOf(question))
