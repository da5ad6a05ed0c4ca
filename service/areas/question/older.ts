import type { QuestionItem } from '@/areas/question/types'
import type { Call } from '../../core'
import { commonQuestions, questionById, questionsOf, similarQuestions, type BankQuestion } from './bank'
import { chapterById } from '../courses/banks'
import { chapterOf, numberOf, recordOf } from './records'

/** A question as the older pages are sent it. */
type OlderQuestion = QuestionItem & {
  /** 1: there are similar questions to strengthen it. */
  similar: 0 | 1
  collect_status: 0 | 1
}

/** The older pages compare whole texts, so the right values of a multiple choice come in the order of the options. */
export function olderQuestion(call: Call, question: BankQuestion): OlderQuestion {
  return {
    ...question,
    answer: question.type === 2 ? question.answer.split(',').sort().join() : question.answer,
    similar: similarTo(question).length ? 1 : 0,
    collect_status: recordOf(call, question.id).collected ? 1 : 0,
  }
}

/** An answer in the form that the older pages compare: for true or false a number instead of a text. */
export function olderAnswer({ type }: BankQuestion, answer = ''): string | number {
  return type === 3 && answer !== '' ? Number(answer) : answer
}

const [nursingProcess, circulation] = [10111, 1012]
/** In the chapter 1012 every fifth question is of the same kind. */
const kinds = 5

export function similarTo({ id }: BankQuestion): readonly BankQuestion[] {
  if (chapterOf(id) === nursingProcess) return similarQuestions
  if (chapterOf(id) !== circulation) return []
  const all = questionsOf(chapterById(circulation)!)
  return [1, 2, 3].map(step => all[(numberOf(id) - 1 + step * kinds) % all.length]!)
}

/** Finds another question to train on for each one that was answered wrongly. None comes twice. */
export function trainingFor(ids: number[]): { question: BankQuestion; exam_id: number }[] {
  const used = new Set(ids)
  return ids.flatMap(exam_id => {
    const wrong = questionById(exam_id)
    const choice = wrong && [...similarTo(wrong), ...commonQuestions]
    const question = choice?.find(({ id, name }) => !used.has(id) && name !== wrong!.name)
    if (!question) return []
    used.add(question.id)
    return [{ question, exam_id }]
  })
}
