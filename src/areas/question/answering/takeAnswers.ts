import { reactive } from 'vue'
import { isChoice, shapeOf } from '../questionTypes'
import {
  chooseAgain,
  chosenIn,
  confirmAnswer,
  isBegun,
  prepareToAnswer,
  reopenAnswer,
  showAnswers,
  tapOption,
} from '../record'
import type { QuestionItem } from '../types'
import { answerDrafts } from './answerDrafts'
import { givenAnswers } from './given'
import type { Joined, AnsweringParts } from './parts'
import { isToConfirm } from './rules'

interface Where {
  questions(): readonly QuestionItem[]
  seconds(): number
  /** This question has its first answer, which leads on to the next one. */
  moveOn(from: QuestionItem): void
}

/**
 * Takes the answers on a page, as its rule says. What is chosen or written is a draft until the person taps its button.
 * On pages that judge nothing, leaving confirms it as well.
 */
export function takeAnswers(
  parts: Pick<AnsweringParts<unknown>, 'work' | 'rule' | 'keeper' | 'choicesOnly'>,
  userId: number | undefined,
  { questions, seconds, moveOn }: Where,
) {
  const { rule, keeper = {}, choicesOnly } = parts
  const given = givenAnswers()
  const drafts = answerDrafts(parts.work, userId)
  /** A page that forgets its answers when it is closed forgets unconfirmed choices, too. */
  const keepsChoices = Boolean(keeper.resume && keeper.keep)

  function reopenDrafts(questions: readonly QuestionItem[]): void {
    if (!rule) return
    for (const question of drafts.find(questions)) {
      const text = drafts.textOf(question)
      const { chooes } = question
      if (shapeOf(question) !== 'text') {
        if (!rule.judges || !chooes) chooseAgain(question, text)
        else drafts.keep(question, '') // it was answered on another phone since
      } else if (!choicesOnly) {
        reopenAnswer(question, text)
        // Where nothing is judged, what was confirmed before still counts.
        if (!rule.judges) question.chooes = chooes
      }
    }
  }

  /** Records what is chosen or written. Answers false when there is nothing. */
  function record(question: QuestionItem, leadsOn = rule?.movesOn): boolean {
    const answer = confirmAnswer(question, rule?.takesNothing)
    if (answer === undefined) return false
    const isFirst = given.add(question.id, answer)
    keeper.keep?.({ answer, exam_id: question.id }, seconds())
    drafts.keep(question, '')
    if (shapeOf(question) !== 'text' && isFirst && leadsOn) moveOn(question)
    return true
  }

  /** The person has emptied their answer: what was recorded of it no longer counts. */
  function takeBack(question: QuestionItem): void {
    drafts.keep(question, '')
    Object.assign(question, { chooes: false, answerResult: '' })
    if (given.takeBack(question.id)) keeper.takeBack?.(question.id, seconds())
  }

  /** What was judged stays as it was. */
  const isTakenBack = (question: QuestionItem) =>
    !rule?.judges && !isBegun(question) && !(rule?.takesNothing && shapeOf(question) === 'several')

  /** Chosen or written, and still waiting for its button. */
  function isUnconfirmed(question: QuestionItem): boolean {
    const { myAnswer = '', answerResult } = question
    if (shapeOf(question) === 'text')
      return !choicesOnly && Boolean(myAnswer.trim()) && myAnswer !== answerResult
    return isToConfirm(question, rule!) && isBegun(question)
  }
  const unconfirmed = () => (rule ? questions().filter(isUnconfirmed) : [])

  /** Records whatever is chosen or written, as if the person had tapped each question's button. */
  function confirmAll(): void {
    for (const question of unconfirmed()) if (!drafts.mayBeOld(question)) record(reactive(question), false)
  }

  return {
    given,
    reopenDrafts,
    record,
    takeBack,
    confirmAll,

    /** Shows the kept answers in the questions. */
    show({ answers, isKnown, besides, handedIn }: Joined): void {
      if (!rule) return showAnswers(questions(), answers)
      reopenDrafts(given.follow(questions(), answers, { isKnown, besides, choicesOnly }))
      if (!handedIn || !rule.judges) return
      const choices = questions().filter(isChoice)
      prepareToAnswer(drafts.forgetOld(choices, handedIn).map(question => reactive(question)))
    },

    /** The person leaves the page or the app: the answer card and their other phones are to know what stands there. */
    leave(): void {
      if (!rule || rule.judges) return
      const texts = unconfirmed().filter(question => shapeOf(question) === 'text')
      confirmAll()
      for (const question of texts) reactive(question).edit = true // writing goes on after a while away
    },

    choose(question: QuestionItem, index: number): void {
      tapOption(question, index, rule?.takesOne)
      if (isTakenBack(question)) takeBack(question)
      else if (rule?.onTap.includes(shapeOf(question))) record(question)
      else if (keepsChoices) drafts.keep(question, chosenIn(question))
    },

    write(question: QuestionItem, text: string): void {
      question.myAnswer = text
      if (isTakenBack(question)) takeBack(question)
      // What is confirmed already waits for nothing.
      else drafts.keep(question, text === question.answerResult ? '' : text)
    },

    /** To how many questions there is an answer to hand in. */
    count: () => new Set([...given.exams, ...unconfirmed()].map(({ id }) => id)).size,
  }
}
