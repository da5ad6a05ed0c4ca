import { ref, type Ref } from 'vue'
import { resumeAt, unfinishedWork, unsubmitted } from '@/areas/chapters'
import type { Id, Keeper } from '@/areas/question'
import { failed } from '@/request'
import { session } from '@/store/session'
import { sameId } from '@/utils/sameId'
import type { CandidateTicket } from '../entry/ticket'
import * as requests from '../requests'
import type { ExamProgress } from '../types'
import { inPaper, type ExamQuestion, type Paper } from './paper'

/**
 * Keeps an exam that is left, in whatever way: every answer is on the phone at once, and the service has a copy for
 * another phone. Whoever comes back goes on with the time that is left, and with the seat they had.
 */
export function examKeeper(paperId: Id, candidate: Ref<CandidateTicket>) {
  const userId = session.user?.id
  /** What had passed when this visit began, in seconds. */
  const from = ref(0)
  /** How many questions are answered. */
  const answered = ref(0)
  let paper: Paper
  let questions: readonly ExamQuestion[] = []
  /** The part that was answered last. */
  let part = 0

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
    write(answers, seconds = 0) {
      const exams = inPaper(questions, answers)
      return requests.writeExamCopy(paperId, exams, progressAt(seconds, exams.length))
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

  const leave = (_: unknown, seconds: number) => void (questions.length && work.leave(seconds))

  const keeper: Keeper = {
    async resume(loaded) {
      questions = loaded as readonly ExamQuestion[]
      from.value = (await work.resume()) ?? 0
      answered.value = allAnswers().length
      const { answers } = work
      // The first second passes at once.
      return { answers, seconds: from.value + 1, at: answers.length ? resumeAt(loaded, answers) : undefined }
    },
    keep(answer, seconds) {
      work.keep(answer, seconds)
      answered.value = allAnswers().length
      part = questions.find(({ id }) => sameId(id, answer.exam_id))?.part ?? part
    },
    pause: leave,
    close: leave,
    handOver: work.handOver,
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
