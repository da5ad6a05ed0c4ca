import { inPaper, type Keeper, type QuestionItem } from '@/areas/question'
import type { Query } from '@/phone/pages'
import { api, briefly, failed, type Reply } from '@/request'
import { daySet } from '@/store/daySets'
import { goodToKnow } from '@/store/goodToKnow'
import { toSend, withAnswers } from '@/store/keptAnswers'
import { whoIsHere } from '@/store/session'
import { idOf } from '@/utils/idOf'
import type { ChapterAnswers } from '../chapterAnswers'
import type { Book } from '../books'
import type { CardQuestion } from '../card'
import { loadCard } from '../cards/requests'

/** Makes a page's keeper from the answers that this phone holds of its chapter. */
export type KeeperOf = (answers: ChapterAnswers, query: Query) => Keeper

/** Has `send` hand in the answers to these questions. Once they have arrived, they are no longer kept here. */
async function handIn<Answer>(
  answers: ChapterAnswers,
  ids: () => number[],
  send: () => Promise<Reply<Answer>>,
): Promise<Reply<Answer>> {
  const sending = send()
  const settle = answers.handOver(ids()) // `send` may have confirmed some more
  const reply = await sending
  if (!failed(reply)) settle()
  return reply
}

/** Only the card is sure to tell all answers: in a list of questions, none may mean that it doesn't tell them. */
const answered = (questions: readonly QuestionItem[]) => questions.filter(({ done_answer }) => done_answer)

/** For practice in a book. Answers from other phones are handed in, too, so the service is asked for them before. */
export const practising =
  (book: Book): KeeperOf =>
  (answers, { chapter_id: chapter, year }) => {
    const chapter_id = idOf(chapter)
    const isStillHere = whoIsHere()
    const known = () => ({ answers: answers.answers.filter(({ answer }) => answer) })
    async function ask() {
      const reply = (await loadCard(book, { type: 1, chapter_id, year }, briefly)) ?? undefined
      if (!isStillHere()) return undefined
      if (!failed(reply)) answers.takeOver(reply.lists)
      return reply
    }
    return {
      resume(questions) {
        answers.takeOver(answered(questions))
        return known()
      },
      async catchUp() {
        if (!answers.isUpToDate) await ask()
        return known()
      },
      keep: answer => answers.keep(answer),
      pause: ({ id }) => answers.stopAt(id),
      async handIn(send, { exams }) {
        if (!answers.isUpToDate) await goodToKnow(ask)
        if (!isStillHere()) return undefined
        const ids = () => exams.map(({ id }) => id)
        return handIn(answers, ids, () => send(known()))
      },
    }
  }

/** An exam is one paper: what a filter hides of it is handed in with the rest. What has left the paper since is not. */
export const sittingExam =
  (book: Book): KeeperOf =>
  (answers, { chapter_id: chapter, year }) => {
    const chapter_id = idOf(chapter)
    /** All questions of the exam. It is asked for when there are answers to others than the page shows. */
    let paper: readonly CardQuestion[] | undefined

    function known(questions: readonly QuestionItem[]) {
      const shown = new Set(questions.map(({ id }) => id))
      const all = answers.answers
      const others = toSend(all.filter(({ exam_id }) => !shown.has(exam_id)))
      return { answers: all, besides: paper ? inPaper(paper, others) : others }
    }

    /** Somebody may have gone on, or handed in, on another page over this one. */
    async function catchUp(questions: readonly QuestionItem[]) {
      if (!paper && known(questions).besides.length) {
        const reply = await loadCard(book, { type: 2, chapter_id, year }, briefly)
        if (!failed(reply)) paper = reply?.lists
      }
      return known(questions)
    }

    return {
      resume: questions => ({ ...known(questions), seconds: answers.entry?.time }),
      catchUp,
      keep: (answer, seconds) => answers.keep(answer, seconds),
      takeBack: id => answers.forget(id),
      pause: ({ id }, seconds) => answers.stopAt(id, seconds),
      async handIn(send, { questions }) {
        const joined = await catchUp(questions)
        // The exam is over, also for answers that were not sent.
        const ids = () => answers.answers.map(({ exam_id }) => exam_id)
        return handIn(answers, ids, () => send(joined))
      },
    }
  }

/** For memorising, which shows the answers of practice. */
export const memorising: KeeperOf = answers => ({
  resume(questions) {
    answers.takeOver(answered(questions))
    return { answers: answers.answers }
  },
  pause: ({ id }) => answers.stopAt(id),
})

/**
 * For the analysis of an exam. Closing it ends that exam: the next one begins without answers. But if the next one was
 * begun meanwhile, on a page above this one, it goes on.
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
      const answered = new Set(kept.value.map(({ exam_id }) => exam_id))
      const at = questions.findIndex(({ id }) => !answered.has(id))
      return { answers: kept.value, at, seconds: set.seconds }
    },
    keep(answer, seconds) {
      kept.value = withAnswers(kept.value, [answer])
      set.seconds = seconds
    },
    takeBack: id => void (kept.value = kept.value.filter(({ exam_id }) => exam_id !== id)),
    pause: (_, seconds) => void (set.seconds = seconds),
    handIn: set.handIn,
  }
}
