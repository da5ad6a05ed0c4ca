import type { CachedAnswer, Keeper, QuestionItem } from '@/areas/question'
import type { Query } from '@/phone/pages'
import { api, briefly, failed } from '@/request'
import { daySet } from '@/store/daySets'
import { keepAnswer } from '@/store/keptAnswers'
import { whoIsHere } from '@/store/session'
import { sameId } from '@/utils/sameId'
import type { ChapterAnswers } from '../answerCache'
import type { Book } from '../books'
import { loadCard } from '../cards/requests'

/** Makes a page's keeper from the answers that this phone holds of its chapter. */
export type KeeperOf = (answers: ChapterAnswers, query: Query) => Keeper

const handingIn = (answers: ChapterAnswers): NonNullable<Keeper['handIn']> =>
  async function handIn(send, { exams }) {
    const settle = answers.handOver(exams.map(({ id }) => id))
    const reply = await send()
    if (!failed(reply)) settle()
    return reply
  }

/**
 * Practises what stands in a book. All that is answered of it is handed in, so it has to be known what other phones have
 * done.
 */
export const practising =
  (book: Book): KeeperOf =>
  (answers, { chapter_id, year }) => {
    const isStillHere = whoIsHere()
    const known = () => ({ answers: answers.answers.filter(({ answer }) => answer) })
    async function ask() {
      const reply = (await loadCard(book, { type: 1, chapter_id, year }, briefly)) ?? undefined
      if (!isStillHere()) return undefined
      if (!failed(reply)) answers.hear(reply.lists)
      return reply
    }
    return {
      resume(questions) {
        answers.hear(questions)
        return known()
      },
      async catchUp() {
        if (!answers.isHeard) await ask()
        return known()
      },
      keep: answer => answers.keep(answer),
      pause: ({ id }) => answers.stopAt(id),
      async handIn(send, given) {
        if (!answers.isHeard && !(await ask())) return undefined
        return handingIn(answers)(() => send(known()), given)
      },
    }
  }

function except(answers: readonly CachedAnswer[], questions: readonly QuestionItem[]): CachedAnswer[] {
  const shown = new Set(questions.map(({ id }) => String(id)))
  return answers.filter(({ exam_id }) => !shown.has(String(exam_id)))
}

export const sittingExam: KeeperOf = answers => ({
  resume: questions => ({
    answers: answers.answers,
    // An exam is one paper: what a filter hides is handed in with the rest.
    unseen: except(answers.answers, questions),
    seconds: answers.entry?.time,
  }),
  // Somebody may have gone on, or handed in, on another page over this one.
  catchUp: () => Promise.resolve({ answers: answers.answers }),
  keep: (answer, seconds) => answers.keep(answer, seconds),
  takeBack: id => answers.forget(id),
  pause: ({ id }, seconds) => answers.stopAt(id, seconds),
  handIn: handingIn(answers),
})

/** Shows what was practised. */
export const memorising: KeeperOf = answers => ({
  resume(questions) {
    answers.hear(questions)
    return { answers: answers.answers }
  },
  pause: ({ id }) => answers.stopAt(id),
})

/**
 * Who has looked an exam over is done with it: the next one begins without answers. One that was begun meanwhile, on a
 * page over this one, goes on.
 */
export const lookingOver: KeeperOf = answers => {
  const before = new Set(answers.entry?.lists)
  return {
    close(question) {
      if (question && !answers.entry?.lists.some(answer => !before.has(answer))) answers.restart(question.id)
    },
  }
}

/** A day's questions wait on the phone alone until they are handed in, or begun anew. */
export const dailyBasics: KeeperOf = (_, { day, type }) => {
  const set = daySet('daily basics', day, api.thirdEverySubmitAction)
  const kept = set.answers
  if (type !== '0') set.forget()
  return {
    resume(questions) {
      const answered = new Set(kept.value.map(({ exam_id }) => String(exam_id)))
      const at = questions.findIndex(({ id }) => !answered.has(String(id)))
      return { answers: kept.value, at, seconds: set.seconds }
    },
    keep(answer, seconds) {
      const answers = [...kept.value]
      keepAnswer(answers, answer)
      kept.value = answers
      set.seconds = seconds
    },
    takeBack: id => void (kept.value = kept.value.filter(({ exam_id }) => !sameId(exam_id, id))),
    pause: (_, seconds) => void (set.seconds = seconds),
    handIn: set.handIn,
  }
}
