import { ref, type Ref } from 'vue'
import { resumeAt, unfinishedWork, unsubmitted } from '@/areas/chapters'
import type { Id, Keeper } from '@/areas/question'
import { failed } from '@/request'
import { session } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import { sameId } from '@/utils/sameId'
import type { CandidateTicket } from '../entry/ticket'
import * as requests from '../requests'
import type { ExamProgress } from '../types'
import { inPaper, type ExamQuestion, type Paper } from './paper'

/** What has passed of an exam that the service has not heard of yet, such as after the app was killed. */
function untoldTime(userId: Id | undefined, paperId: Id) {
  const record = userRecord<Record<string, number>>('mockExamTime', userId, () => ({}))
  return {
    get seconds(): number | undefined {
      return record.value[paperId]
    },
    keep: (seconds: number) => record.change(times => (times[paperId] = seconds)),
    forget: () => record.change(times => delete times[paperId]),
  }
}

/**
 * Keeps an exam that is left, in whatever way: every answer is on the phone at once, and the service has a copy for
 * another phone. Whoever comes back goes on with the time that is left, and with the seat they had.
 */
export function examKeeper(paperId: Id, candidate: Ref<CandidateTicket>) {
  const userId = session.user?.id
  const untold = untoldTime(userId, paperId)
  /** What had passed when this visit began, in seconds. */
  const from = ref(0)
  /** How many questions are answered. */
  const answered = ref(0)
  let paper: Paper
  let questions: readonly ExamQuestion[] = []
  /** The part that was answered last. */
  let part = 0
  /** It is known what had passed before: the seconds are all there were, and not only those of this visit. */
  let isWhole = false

  const work = unfinishedWork(unsubmitted(userId, 'monthExam', paperId), {
    async read() {
      const reply = await requests.examCopy(paperId)
      if (!failed(reply) && reply.lists) {
        const { kaohao, cc, ss } = candidate.value
        const { number = kaohao, play = cc, room = ss } = reply.lists
        candidate.value = { kaohao: String(number), cc: String(play ?? ''), ss: String(room ?? '') }
      }
      return reply
    },
    secondsIn: ({ remaining_mic_time = paper.time }) => paper.time - Number(remaining_mic_time),
    async write(answers, seconds = 0) {
      const exams = inPaper(questions, answers)
      const reply = await requests.writeExamCopy(paperId, exams, progressAt(seconds, exams.length))
      if (!failed(reply)) untold.forget()
      return reply
    },
    remove: () => requests.removeExamCopy(paperId),
  })

  function progressAt(seconds: number, answered: number): ExamProgress {
    const { time, count } = paper
    const passed = Math.min(seconds, time)
    const times = Math.floor(passed / 60)
    const { kaohao, cc = '', ss = '' } = candidate.value
    return {
      now_steper: part,
      play: cc,
      number: kaohao,
      room: ss,
      progress: ((answered / count) * 100).toFixed(2),
      remaining_number: count - answered,
      remaining_time: time / 60 - times,
      remaining_mic_time: time - passed,
      times,
      exam_num: answered,
    }
  }

  const allAnswers = () =>
    inPaper(
      questions,
      work.answers.map(({ exam_id: id, answer }) => ({ id, answer })),
    )

  /** An exam without answers is not worth a look at the clock: it begins anew. */
  function keepTime(seconds: number): void {
    if (isWhole && work.answers.length) untold.keep(seconds)
  }

  const keeper: Keeper = {
    async resume(loaded) {
      questions = loaded as readonly ExamQuestion[]
      const told = await work.resume()
      isWhole = told !== undefined || untold.seconds !== undefined
      from.value = Math.max(told ?? 0, untold.seconds ?? 0)
      answered.value = allAnswers().length
      const { answers } = work
      // The first second passes at once.
      return { answers, seconds: from.value + 1, at: answers.length ? resumeAt(loaded, answers) : undefined }
    },
    keep(answer, seconds) {
      work.keep(answer)
      answered.value = allAnswers().length
      keepTime(seconds)
      part = questions.find(({ id }) => sameId(id, answer.exam_id))?.part ?? part
    },
    pause: (_, seconds) => keepTime(seconds),
    close(_, seconds) {
      if (!questions.length) return
      keepTime(seconds)
      void work.leave(seconds, isWhole)
    },
    handOver() {
      const tell = work.handOver()
      return hasArrived => {
        if (hasArrived) untold.forget()
        tell(hasArrived)
      }
    },
  }

  return {
    keeper,
    from,
    answered,
    /** To be called with what is loaded, before anything is kept. */
    begin: (loaded: Paper) => (paper = loaded),
    /** Every answer there is, as the exam is handed in with. */
    allAnswers,
  }
}
