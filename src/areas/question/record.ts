import { isChoice, shapeOf } from './questionTypes'
import type { CachedAnswer, ExamAnswer, QuestionItem, QuestionOption, SentAnswer } from './types'

/** The options of a true-or-false question, which come without any. */
const trueOrFalse = () => [
  { name: '', text: '正确', value: '1' },
  { name: '', text: '错误', value: '0' },
]

/** What is known of the right answer. */
type Key = Pick<QuestionItem, 'answer' | 'tof'> & { type: number }

/** The right answer, in the form that an answer is recorded in. */
export const rightAnswer = (question: Key) =>
  shapeOf(question) === 'trueOrFalse' ? String(question.tof ?? question.answer) : question.answer

/** Whether this answer is the right one. Several letters may stand in any order. */
export function isRightAnswer(question: Key, given?: string): boolean {
  const right = rightAnswer(question)
  return given === right || (shapeOf(question) === 'several' && sorted(given) === sorted(right))
}

/** An answer as it is read: of a true-or-false question the word, else the letters. */
export function answerText(question: QuestionItem, answer = ''): string {
  const isWord = shapeOf(question) === 'trueOrFalse'
  const chosen = isWord && question.option?.find(({ value }) => value === answer)
  return chosen ? chosen.text : answer
}

const values = (answer = '') => (answer ? answer.split(',') : [])
const sorted = (answer?: string) => values(answer).sort().join()

/**
 * Answers are compared as texts, also where the service numbers the options. What a question lacks is "" or `null`; an option
 * without a value is known by its letter.
 */
function prepare(question: QuestionItem): void {
  question.answer ??= ''
  question.option = shapeOf(question) === 'trueOrFalse' ? trueOrFalse() : question.option || []
  for (const option of question.option) option.value = String(option.value ?? '') || option.name
}

/** Makes fresh questions ready to be answered. */
export function prepareToAnswer(questions: QuestionItem[]): void {
  for (const question of questions) {
    prepare(question)
    Object.assign(question, { chooes: false, isinit: false, answerResult: '', myAnswer: '', edit: true })
    setChosen(question, [])
  }
}

/** Makes fresh questions ready to be read, with the answers that the service has. */
export function prepareToReview(questions: QuestionItem[]): void {
  for (const question of questions) {
    prepare(question)
    question.chooes = true
    question.answerResult = question.done_answer ?? ''
  }
}

function setChosen(question: QuestionItem, chosen: string[]): void {
  for (const option of question.option ?? []) option.isActive = chosen.includes(option.value)
}

/** A tap on an option: one at a time, or on and off. */
export function tapOption(
  question: QuestionItem,
  index: number,
  takesOne = shapeOf(question) !== 'several',
): void {
  const options = question.option ?? []
  if (takesOne) return options.forEach((option, i) => (option.isActive = i === index))
  const option = options[index]
  if (!option) return
  option.isActive = !option.isActive
  question.isinit = true
  question.chooes = false
}

/** Something is chosen or written, whether confirmed or not. */
export const isBegun = ({ option, myAnswer }: QuestionItem): boolean =>
  Boolean(myAnswer || option?.some(({ isActive }) => isActive))

/** Whether the person has chosen an option, also long ago. */
export const isChosen = ({ answerResult }: QuestionItem, { isActive, value }: QuestionOption): boolean =>
  isActive ?? values(String(answerResult ?? '')).includes(value)

/** What is chosen, as it is recorded. */
export const chosenIn = ({ option = [] }: QuestionItem): string =>
  option
    .filter(({ isActive }) => isActive)
    .map(({ value }) => value)
    .join(',')

/** Chooses once more what was chosen and not confirmed on an earlier visit. */
export function chooseAgain(question: QuestionItem, chosen: string): void {
  setChosen(question, values(chosen))
  Object.assign(question, { isinit: true, chooes: false })
}

/**
 * Confirms what is chosen or typed, and gives the answer to record: `undefined` when there is none and the question
 * stays open. `takesNothing`: no option at all is an answer to a multiple choice, too.
 */
export function confirmAnswer(question: QuestionItem, takesNothing = false): string | undefined {
  const answer = shapeOf(question) === 'text' ? (question.myAnswer ?? '') : chosenIn(question)
  if (!answer.trim() && !(takesNothing && shapeOf(question) === 'several')) return undefined
  Object.assign(question, { chooes: true, answerResult: answer, edit: false })
  return answer
}

/** Opens a confirmed short answer again. */
export function reopenAnswer(question: QuestionItem, myAnswer = question.myAnswer): void {
  Object.assign(question, { chooes: false, edit: true, myAnswer })
}

function byId<Question extends { id: number }>(
  questions: readonly Question[],
): (id: number) => Question | undefined {
  const found = new Map<number, Question>()
  for (const question of questions) if (!found.has(question.id)) found.set(question.id, question)
  return id => found.get(id)
}

/**
 * Puts earlier answers back into prepared questions, and returns those that can be handed in. Of two answers to one
 * question the later counts.
 */
export function restoreAnswers(
  questions: QuestionItem[],
  answers: readonly CachedAnswer[],
  { shortAnswers = true } = {},
): ExamAnswer[] {
  const exams: ExamAnswer[] = []
  const find = byId(questions)
  for (const { answer: kept, exam_id } of answers) {
    const question = find(exam_id)
    if (!question) continue
    const answer = String(kept) // older versions of the app kept a number for true or false
    const shape = shapeOf(question)
    if (isChoice(question)) setChosen(question, shape === 'several' ? values(answer) : [answer])
    else if (shape === 'text' && shortAnswers && answer) question.myAnswer = answer
    else continue
    Object.assign(question, { chooes: true, answerResult: answer, edit: false })
    // An answer that fits no option any more counts as wrong, but there is nothing to send for it.
    const fits = shape === 'text' || shape === 'several' || question.option?.some(option => option.isActive)
    if (answer && fits) exams.push({ id: question.id, answer })
  }
  return exams
}

type Known = Pick<QuestionItem, 'id'> & { type: number }

/** Answers as the service is sent them: with a number for true or false. */
export function forService(questions: readonly Known[], answers: readonly SentAnswer[]): SentAnswer[] {
  const find = byId(questions)
  return answers.map(({ id, answer }) => {
    const question = find(id)
    const isNumber = question && shapeOf(question) === 'trueOrFalse'
    return { id, answer: isNumber ? Number(answer) : answer }
  })
}

/** The same of the answers to questions that are still in the paper. */
export function inPaper(paper: readonly Known[], answers: readonly SentAnswer[]): SentAnswer[] {
  const find = byId(paper)
  return forService(
    paper,
    answers.filter(({ id }) => find(id)),
  )
}

/** Shows kept answers in questions under review, in place of those the service sent. */
export function showAnswers(questions: readonly QuestionItem[], answers: readonly CachedAnswer[]): void {
  const find = byId(questions)
  for (const { answer, exam_id } of answers) {
    const question = find(exam_id)
    if (question) question.answerResult = answer
  }
}

export const answeredRight = (question: QuestionItem) => isRightAnswer(question, question.answerResult)

/** What became of an answer, in words. */
export const resultText = (question: QuestionItem): string =>
  answeredRight(question) ? '回答正确' : `回答错误，正确答案：${answerText(question, rightAnswer(question))}`

export type OptionLook = 'plain' | 'chosen' | 'right' | 'wrong'

interface OptionMark {
  look: OptionLook
  /** "A." or, in some looks, the bare "A". */
  letter: string
  /** Part of the confirmed answer to a multiple choice, which tints the row. */
  picked: boolean
}

/**
 * How an option is drawn: as chosen or not until it is judged, and as right or wrong from then on. Exams never judge.
 */
export function markOption(
  question: QuestionItem,
  option: QuestionOption,
  judged = question.chooes ?? false,
): OptionMark {
  const mark = (look: OptionMark['look'], dot: boolean, picked = false) => {
    return { look, letter: option.name ? option.name + (dot ? '.' : '') : '', picked }
  }
  const single = shapeOf(question) !== 'several'
  if (!judged) return option.isActive ? mark('chosen', true) : mark('plain', single)
  if (!single) {
    const right = values(question.answer).includes(option.value)
    return mark(right ? 'right' : 'wrong', true, values(question.answerResult).includes(option.value))
  }
  if (option.value === rightAnswer(question)) return mark('right', answeredRight(question))
  return mark(option.value === question.answerResult ? 'wrong' : 'plain', false)
}

/** The five stars of a question's difficulty. */
export function stars(star: number | string = 0): ('full' | 'half' | 'empty')[] {
  const level = Number(star)
  return [1, 2, 3, 4, 5].map(place => (place <= level ? 'full' : place < level + 1 ? 'half' : 'empty'))
}

/** A count for a small badge, cut and not rounded: 99999 is 9.9万. */
export function shortCount(count: number): string {
  return count > 9999 ? `${Math.floor(count / 1000) / 10}万` : String(count)
}
