import type { ProgressCopy } from '@/areas/older-practice'
import type { Id, QuestionItem, SentAnswer } from '@/areas/question'
import { api, briefly, cm, post } from '@/request'
import type {
  ExamProgress,
  ExamResultReply,
  MonthlyReply,
  PaperReply,
  PaperSet,
  PaperSummary,
  PracticeResultReply,
  PapersReply,
} from './types'

/** The lists say themselves when there is nothing. */
const quietly = { showToast: false }
export const paperSets = () => cm<{ lists?: PaperSet[] }>(api.simulationIndex, {}, quietly)
export const papersOf = (id: Id) => cm<PapersReply>(api.moni_info, { id }, quietly)

export const monthlyExams = () => cm<MonthlyReply>(api.simulationMonth)

/** `id` names a monthly exam, or a paper of a set. */
export const summaryOf = (id: Id, isMonthly = false, showToast = true) =>
  cm<PaperSummary>(
    isMonthly ? api.simulationMonthInfo : api.simulationSubject,
    { id },
    { ...briefly, showToast },
  )

export const examResult = (exam_id: Id, showToast = true) =>
  post<ExamResultReply>(api.simulationExamFruit, { exam_id }, { showToast })

export const practiceResult = (practise_id: Id) =>
  post<PracticeResultReply>(api.simulationPractiseFruit, { practise_id })

/** `type` is 1 for a monthly paper, and 0 for one of a set. */
export const examPaper = (id: Id, type?: string) => cm<PaperReply>(api.simulationExams, { id, type })

export interface SentExam {
  id: Id
  type?: string
  username?: string
  admission_number: string
  /** In whole minutes, at least 1. */
  exam_time: number
  exams: SentAnswer[]
}
export const handInExam = (work: SentExam) => post<{ exam_id: Id }>(api.simulationExamAction, work)

/** What the service keeps of an exam that was left. */
export const examCopy = (chapter_id: Id) =>
  cm<{ lists?: ProgressCopy | null }>(api.cacheSimulation, { chapter_id }, { ...briefly, byId: true })
export const writeExamCopy = (chapter_id: Id, exams: SentAnswer[], progress: ExamProgress) =>
  post(api.cacheSimulation_action, { chapter_id, exams, ...progress }, briefly)
export const removeExamCopy = (chapter_id: Id) => post(api.cacheSimulationDel, { chapter_id }, briefly)

/** What is said of questions that are looked at after an exam. */
interface Heading {
  top_name: string
  chapter_name: string
  course_id: Id
  chapter_id: Id
}
interface Questions<Info> {
  info: Info
  lists: QuestionItem[]
}

export const examAnalysis = (exam_id: Id) => cm<Questions<Heading>>(api.simulationParse, { exam_id })
export const wrongInExam = (exam_id: Id) => cm<Questions<Heading>>(api.simulationWrongExams, { exam_id })

export const practicePaper = (id: Id) =>
  cm<Questions<{ name: string; top_name: string; course_id: Id }>>(api.simulationPractiseExam, { id })
export const handInPractice = (id: Id, exams: readonly SentAnswer[]) =>
  post<{ practise_id: Id }>(api.simulationPractiseAction, { id, exams })

/** The service keeps each answer of a practice at once. */
export const keepPracticeAnswer = (chapter_id: Id, { id: exam_id, answer }: SentAnswer) =>
  post(api.cachePractice, { answer, chapter_id, exam_id }, { ...briefly, showToast: false })
