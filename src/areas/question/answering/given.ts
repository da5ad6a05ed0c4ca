import { reactive } from 'vue'
import { isBegun, prepareToAnswer, restoreAnswers } from '../record'
import type { CachedAnswer, QuestionItem, SentAnswer } from '../types'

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
  const answered = new Set<number>()

  /** Of several answers to one question the last counts, at the place of the first. */
  function handInOnly(answers: readonly SentAnswer[]): void {
    const newest = new Map(answers.map(answer => [answer.id, answer]))
    exams.splice(0, exams.length, ...newest.values())
  }

  return {
    exams,
    get isEmpty(): boolean {
      return !exams.length && !answered.size
    },

    /** Returns whether it is the question's first answer. */
    add(id: number, answer: string): boolean {
      const isFirst = !answered.has(id)
      answered.add(id)
      handInOnly([...exams, { id, answer }])
      return isFirst
    },

    /** Takes the answer to a question back. Returns whether there was one. */
    takeBack(id: number): boolean {
      handInOnly(exams.filter(answer => answer.id !== id))
      return answered.delete(id)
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
      const kept = new Map(answers.map(({ exam_id, answer }) => [exam_id, String(answer)]))
      const isAsKept = (question: QuestionItem) => {
        const { id, answerResult } = question
        return answered.has(id) ? kept.get(id) === answerResult : !kept.has(id) || isBegun(question)
      }
      const unchanged = new Set(questions.filter(isAsKept).map(({ id }) => id))
      const changed = questions.filter(question => !isAsKept(question)).map(question => reactive(question))

      prepareToAnswer(changed)
      const restored = restoreAnswers(changed, answers, { shortAnswers: !choicesOnly })
      for (const { id } of changed) answered.delete(id)
      for (const { id, chooes } of changed) if (chooes) answered.add(id)
      const stillGiven = exams.filter(({ id }) => unchanged.has(id))
      handInOnly([...besides, ...(isKnown ? [] : restored), ...stillGiven])
      return changed
    },
  }
}
