import { ref, type Ref } from 'vue'
import { handedInOf, keeperOf, resumeAt, unfinishedWork, unsubmitted } from '@/areas/older-practice'
import { inPaper, type Joined, type Keeper } from '@/areas/question'
import { failed } from '@/request'
import { toSend } from '@/store/keptAnswers'
import { session } from '@/store/session'
import type { CandidateTicket } from '../entry/ticket'
import * as requests from '../requests'
import type { ExamProgress } from '../types'
import { copyOwner } from './copyOwner'
import type { ExamDelivery } from './delivery'
import type { ExamQuestion, Paper } from './paper'

/**
 * Keeps an exam that isn't handed in yet: every answer is on the phone at once, and the service has a copy for another
 * phone. Whoever comes back goes on with the time that is left, and with the seat they had. `exam` tells this exam from
 * others on the same paper.
 */
export function examKeeper(
  exam: string,
  paperId: number,
  candidate: Ref<CandidateTicket>,
  { hasArrived, newestResult }: Pick<ExamDelivery, 'hasArrived' | 'newestResult'>,
) {
  /** What had passed when this visit began, in seconds. */
  const from = ref(0)
  /** How many questions are answered. */
  const answered = ref(0)
  let paper: Paper
  let questions: readonly ExamQuestion[] = []
  /** The part with the answer that was given last. */
  let part = 0
  const owner = copyOwner(exam, paperId)
  /** The service's copy is of another exam on this paper. Until that one is handed in, the phone alone keeps this one. */
  let isCopyOfAnother = false

  const userId = session.user?.id
  const place = `exam ${exam}`
  // Earlier versions of the app kept one exam for each paper: it goes on as the exam that is opened first.
  unsubmitted(userId, 'monthExam', paperId).change(kept => Object.assign(kept, { chapter_id: place }))

  const work = unfinishedWork(userId, 'monthExam', place, {
    async read() {
      const reply = await requests.examCopy(paperId)
      if (failed(reply)) return reply
      const { kaohao, cc, ss } = candidate.value
      const { number = kaohao, play = cc, room = ss } = reply?.lists ?? {}
      const seat = { kaohao: String(number), cc: String(play ?? ''), ss: String(room ?? '') }
      if (reply?.lists?.number === undefined) owner.begin(seat)
      isCopyOfAnother = owner.isAnother(seat)
      if (isCopyOfAnother) return {}
      candidate.value = seat
      return reply
    },
    // Nobody's exam is over because the service doesn't say how much time is left.
    secondsIn({ remaining_mic_time: left }) {
      const isTold = (left || left === 0) && paper.time < Infinity
      return isTold ? paper.time - Number(left) : 0
    },
    async write(answers, seconds) {
      if (isCopyOfAnother) return undefined
      const exams = inPaper(questions, answers)
      return requests.writeExamCopy(paperId, exams, progressAt(seconds, exams.length))
    },
    remove: () => requests.removeExamCopy(paperId),
    async handedIn() {
      const [last, onPaper] = await Promise.all([newestResult(), handedInOf('examination', paperId)])
      if (failed(last)) return last
      // Another exam on this paper changes the answers, but not this one's result.
      return { sign: { exam: String(last || '') }, answers: failed(onPaper) ? {} : onPaper.answers }
    },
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

  const allAnswers = () => inPaper(questions, toSend(work.answers))

  const keeping = keeperOf(work, { isTimed: true, at: resumeAt })

  const countAnswers = () => (answered.value = allAnswers().length)
  /** Adds the time that the exam has taken on other phones, and counts their answers. */
  function addOthers<Given extends Joined | undefined>(joined: Given): Given {
    from.value += joined?.moreSeconds ?? 0
    countAnswers()
    return joined
  }

  const keeper: Keeper = {
    ...keeping,
    resume(loaded) {
      questions = loaded as readonly ExamQuestion[]
      from.value = work.seconds
      countAnswers()
      // The first second counts as passed at once.
      return { ...keeping.resume(loaded), seconds: from.value + 1 }
    },
    async catchUp(loaded, seconds) {
      // This exam is over. What the copy holds by now belongs to the next one, begun on another phone.
      return (await hasArrived()) ? undefined : addOthers(await keeping.catchUp(loaded, seconds))
    },
    keep(answer, seconds) {
      keeping.keep(answer, seconds)
      countAnswers()
      part = questions.find(({ id }) => id === answer.exam_id)?.part ?? part
    },
    takeBack(id) {
      keeping.takeBack(id)
      countAnswers()
    },
    async handIn(send, given) {
      if (!(await hasArrived())) return keeping.handIn(joined => send(addOthers(joined)), given)
      const reply = await send()
      if (!failed(reply)) void work.end()
      return reply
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
