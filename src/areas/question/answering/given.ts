import { reactive } from 'vue'
import { sameId } from '@/utils/sameId'
import { isBegun, prepareToAnswer, restoreAnswers } from '../record'
import type { CachedAnswer, Id, QuestionItem, SentAnswer } from '../types'

interface Options {
  /** The service has the answers already: they are shown, and not handed in once more. */
  isKnown?: boolean
  /** Short answers are shown, and not taken. */
  choicesOnly?: boolean
  /** Answers that are handed in as well. */
  besides?: readonly SentAnswer[]
}

/** The answers that are given on a page, those of earlier visits included. */
export function givenAnswers() {
  /** What is handed in: one answer to a question, in the order in which the questions were answered first. */
  const exams: SentAnswer[] = []
  /** The questions that have an answer, also those whose answer isn't handed in once more. */
  const answered = new Set<string>()

  /** Of several answers to one question the last counts, at the place of the first. */
  function handInOnly(answers: readonly SentAnswer[]): void {
    const newest = new Map(answers.map(answer => [String(answer.id), answer]))
    exams.splice(0, exams.length, ...newest.values())
  }

  return {
    exams,
    get isEmpty(): boolean {
      return !exams.length && !answered.size
    },

    /** Returns whether it is the question's first answer. */
    add(id: Id, answer: string): boolean {
      const isFirst = !answered.has(String(id))
      answered.add(String(id))
      handInOnly([...exams, { id, answer }])
      return isFirst
    },

    /** Takes the answer to a question back. Returns whether there was one. */
    takeBack(id: Id): boolean {
      handInOnly(exams.filter(answer => !sameId(answer.id, id)))
      return answered.delete(String(id))
    },

    /**
     * Brings the questions in line with the answers that are kept: another phone may have changed them, or handed them
     * in. Choices that aren't confirmed yet stay. Returns the questions that have changed.
     */
    follow(
      questions: readonly QuestionItem[],
      answers: readonly CachedAnswer[],
      { isKnown = false, choicesOnly = false, besides = [] }: Options = {},
    ): QuestionItem[] {
      const kept = new Map(answers.map(({ exam_id, answer }) => [String(exam_id), String(answer)]))
      const isAsKept = (question: QuestionItem) => {
        const id = String(question.id)
        return answered.has(id) ? kept.get(id) === question.answerResult : !kept.has(id) || isBegun(question)
      }
      const unchanged = new Set(questions.filter(isAsKept).map(({ id }) => String(id)))
      const changed = questions.filter(question => !isAsKept(question)).map(question => reactive(question))

      prepareToAnswer(changed)
      const restored = restoreAnswers(changed, answers, { shortAnswers: !choicesOnly })
      for (const { id } of changed) answered.delete(String(id))
      for (const { id, chooes } of changed) if (chooes) answered.add(String(id))
      const stillGiven = exams.filter(({ id }) => unchanged.has(String(id)))
      handInOnly([...besides, ...(isKnown ? [] : restored), ...stillGiven])
      return changed
    },
  }
}
