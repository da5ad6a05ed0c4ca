import type { ExamAnswer, Keeper } from '@/areas/question'
import type { Query } from '@/phone/pages'
import { failed } from '@/request'
import type { ChapterAnswers } from '../answerCache'
import type { Book } from '../books'
import { seedAnswers } from '../card'
import { loadCard } from '../cards/requests'

/** Makes a page's keeper from the answers that this phone holds of its chapter. */
export type KeeperOf = (answers: ChapterAnswers, query: Query) => Keeper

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

/** Where no card has told yet what is done, because work has only just been handed in, the service is asked here. */
export const practisingBook =
  (book: Book): KeeperOf =>
  (answers, query) => ({
    ...practising(answers, query),
    async resume() {
      const { chapter_id, year } = query
      const reply = answers.entry ? undefined : await loadCard(book, { type: 1, chapter_id, year })
      if (!failed(reply)) seedAnswers(book, reply.lists, answers, true)
      return { answers: answers.answers }
    },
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
