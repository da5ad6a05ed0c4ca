import { shapeOf } from '@/areas/question'
import type { PaperPart, PaperQuestion, PaperReply } from '../types'

/** A question that knows its part, counted from 0. */
export type ExamQuestion = PaperQuestion & { part: number }

/** What an exam says of its questions as a whole. */
export interface Paper {
  /** The time there is, in seconds: endless if the service doesn't tell it. */
  time: number
  /** Of questions. */
  count: number
  parts: readonly PaperPart[]
}

/** All questions of a paper in a row, numbered through. A part without questions is none. */
export function readPaper({ info, lists }: PaperReply): { info: Paper; lists: ExamQuestion[] } {
  const parts = (lists ?? []).filter(({ exams }) => exams?.length)
  const questions = parts.flatMap(({ exams }, part) => exams.map(question => ({ ...question, part })))
  questions.forEach((question, index) => (question.sort = index + 1))
  return {
    info: { time: (info?.exam_minutes || Infinity) * 60, count: questions.length, parts },
    lists: questions,
  }
}

export type PartStep = 'free' | 'gate' | 'closed' | 'skips'

/**
 * How one comes from a question to another: freely within a part; through a gate into the next one, when this part is
 * answered. Earlier parts are closed, and none can be skipped. Fill-in questions, which can't be answered here, keep
 * nobody from going on.
 */
export function wayTo(questions: readonly ExamQuestion[], from: ExamQuestion, to: ExamQuestion): PartStep {
  const steps = to.part - from.part
  if (!steps) return 'free'
  if (steps > 1) return 'skips'
  const isComplete = questions.every(
    question => question.part !== from.part || question.chooes || shapeOf(question) === 'gap',
  )
  return steps === 1 && isComplete ? 'gate' : 'closed'
}
