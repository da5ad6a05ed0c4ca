import type { ExamAnswer, Keeper } from '@/areas/question'
import type { ChapterAnswers } from '../answerCache'

/** Makes a page's keeper from the answers that this phone holds of its chapter. */
export type KeeperOf = (answers: ChapterAnswers) => Keeper

const handingIn = (answers: ChapterAnswers) => (exams: readonly ExamAnswer[]) => {
  const settle = answers.handOver(exams.map(({ id }) => id))
  return (hasArrived: boolean) => {
    if (hasArrived) settle()
  }
}

export const practising: KeeperOf = answers => ({
  resume: () => ({ answers: answers.answers }),
  keep: answer => void answers.keep(answer),
  pause: ({ id }) => answers.stopAt(id),
  handOver: handingIn(answers),
})

export const sittingExam: KeeperOf = answers => ({
  resume: () => ({ answers: answers.answers, seconds: answers.entry?.time }),
  keep: (answer, seconds) => void answers.keep(answer, seconds),
  pause: ({ id }, seconds) => answers.stopAt(id, seconds),
  handOver: handingIn(answers),
})

/** Shows what was practised. */
export const memorising: KeeperOf = answers => ({
  resume: () => ({ answers: answers.entry?.lists ?? [] }),
  pause: ({ id }) => answers.stopAt(id),
})

/** Who has looked an exam over is done with it: the next one begins without answers. */
export const lookingOver: KeeperOf = answers => ({
  close: question => question && answers.restart(question.id),
})
