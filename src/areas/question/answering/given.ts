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
  /** One to a question, in the order in which the questions were answered first. */
  const exams: SentAnswer[] = []
  const answered = new Set<string>()

  return {
    exams,
    get isEmpty(): boolean {
      return !exams.length && !answered.size
    },

    /** Returns whether it is the question's first answer. */
    add(id: Id, answer: string): boolean {
      const isFirst = !answered.has(String(id))
      answered.add(String(id))
      const at = exams.findIndex(one => sameId(one.id, id))
      exams.splice(at < 0 ? exams.length : at, 1, { id, answer })
      return isFirst
    },

    /** Takes the answer to a question back. Returns whether there was one. */
    takeBack(id: Id): boolean {
      exams.splice(0, exams.length, ...exams.filter(answer => !sameId(answer.id, id)))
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
      const changed = questions.filter(question => !isAsKept(question)).map(question => reactive(question))
      prepareToAnswer(changed)
      const restored = restoreAnswers(changed, answers, { shortAnswers: !choicesOnly })
      const ids = new Set(changed.map(({ id }) => String(id)))
      const shown = new Set(questions.map(({ id }) => String(id)))
      const all = [
        ...besides,
        ...(isKnown ? [] : restored),
        ...exams.filter(({ id }) => shown.has(String(id)) && !ids.has(String(id))),
      ]
      exams.splice(0, exams.length, ...new Map(all.map(exam => [String(exam.id), exam])).values())
      for (const id of ids) answered.delete(id)
      for (const { id, chooes } of changed) if (chooes) answered.add(String(id))
      return changed
    },
  }
}
