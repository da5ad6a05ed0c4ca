import { isRightAnswer, shapeOf } from '@/areas/question'
import type { Route } from '@/phone/pages'
import type { ChapterAnswers } from './chapterAnswers'
import type { Book } from './books'
import type { CardReply } from './types'

/** A question as its card shows it: a numbered box. */
export interface CardQuestion {
  id: number
  sort: number
  type: number
  answer: string
  /** "" when there is none. */
  done_answer: string
  /** 1 right, 0 wrong, -1 not done. */
  done_status: number
}

/** What a card is set to: 1 practising, 2 sitting an exam, 3 memorising. */
export type CardMode = 1 | 2 | 3

/** The page that a box of the card opens. */
export function pageOf(book: Book, mode: CardMode, isJudged: boolean): Route {
  if (mode === 2 && isJudged) return book.analysis.route
  return { 1: book.practice, 2: book.exam, 3: book.memorise }[mode].route
}

const isDone = ({ done_answer }: CardQuestion) => Boolean(done_answer)

function blank(questions: readonly CardQuestion[]): void {
  for (const question of questions) Object.assign(question, { done_answer: '', done_status: -1 })
}

/** Puts the newest answers into a list that has just come. Returns whether the card shows what is right and wrong. */
export function mergeList(
  book: Book,
  mode: CardMode,
  { lists, result_id }: { lists: CardQuestion[]; result_id?: CardReply['result_id'] },
  answers: ChapterAnswers,
): boolean {
  const isExam = mode === 2
  if (book.isPersonal && isExam && !result_id) blank(lists)
  const { entry } = answers
  const isJudged = !isExam || (entry ? !entry.lists.length && Boolean(result_id) : lists.some(isDone))

  if (isExam) answers.begin()
  else answers.takeOver(lists)
  layAnswers(book, lists, answers)
  return isJudged
}

/** Shows the newest answers on the card. If there are none, the result of an exam stays. */
export function layAnswers(
  book: Book,
  questions: readonly CardQuestion[],
  { answers }: ChapterAnswers,
  isJudged = true,
): void {
  if (!answers.length && isJudged) return
  const latest = new Map(answers.map(({ answer, exam_id }) => [exam_id, answer]))
  for (const question of questions) {
    const answer = latest.get(question.id) ?? ''
    const isRight = shapeOf(question) === 'text' && !book.choicesOnly ? true : isRightAnswer(question, answer)
    Object.assign(question, { done_answer: answer, done_status: answer ? Number(isRight) : -1 })
  }
}

/** The questions to draw: 0 all, 1 those answered wrongly, 2 those answered rightly. */
export function screened(questions: CardQuestion[], choice: number, isJudged: boolean): CardQuestion[] {
  if (!choice) return questions
  const status = choice === 1 ? 0 : 1
  return isJudged ? questions.filter(one => isDone(one) && one.done_status === status) : []
}

/** Starts over: an exam as a whole, practice with the questions that the card shows. */
export function redo(
  mode: CardMode,
  lists: CardQuestion[],
  drawn: CardQuestion[],
  answers: ChapterAnswers,
): void {
  blank(mode === 2 ? lists : drawn)
  if (mode === 2) answers.restart()
  else answers.redo(drawn.map(({ id }) => id))
}

type BoxLook = 'answered' | 'right' | 'wrong' | 'missed' | 'plain'

export function boxLook(question: CardQuestion, mode: CardMode, isJudged: boolean): BoxLook {
  if (!isJudged) return isDone(question) ? 'answered' : 'plain'
  if (question.done_status === 1) return 'right'
  if (isDone(question)) return question.done_status === 0 ? 'wrong' : 'plain'
  return mode === 2 && question.done_status === -1 ? 'missed' : 'plain'
}

/** The line under the card. It counts what the boxes show. */
export function totals(drawn: readonly CardQuestion[], mode: CardMode, isJudged: boolean): string {
  const done = drawn.filter(isDone)
  const right = done.filter(({ done_status }) => done_status === 1).length
  const all = `共计${drawn.length}道`
  const open = `未做${drawn.length - done.length}道`
  if (!isJudged) return `${all}，${open}`
  if (mode === 3) return all
  const rate = right ? ((right / done.length) * 100).toFixed(2) : 0
  return `${all}，对${right}道，错${done.length - right}道，${open}，正确率${rate}%`
}
