import type { ProgressCopy } from '@/areas/older-practice'
import type { QuestionItem, SentAnswer } from '@/areas/question'
import { api, briefly, cm, post, quietly } from '@/request'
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

// The lists say themselves when there is nothing.
export const paperSets = () => cm<{ lists?: PaperSet[] }>(api.simulationIndex, {}, quietly)
export const papersOf = (id: number) => cm<PapersReply>(api.moni_info, { id }, quietly)

export const monthlyExams = () => cm<MonthlyReply>(api.simulationMonth)

/** `id` names a monthly exam, or a paper of a set. */
export const summaryOf = (id: number, isMonthly = false, showToast = true) =>
  cm<PaperSummary>(
    isMonthly ? api.simulationMonthInfo : api.simulationSubject,
    { id },
    { ...briefly, showToast },
  )

export const examResult = (exam_id: number, showToast = true) =>
  post<ExamResultReply>(api.simulationExamFruit, { exam_id }, { showToast })

export const practiceResult = (practise_id: number | undefined) =>
  post<PracticeResultReply>(api.simulationPractiseFruit, { practise_id })

/** `type` is 1 for a monthly paper, and 0 for one of a set. */
export const examPaper = (id: number, type?: string) => cm<PaperReply>(api.simulationExams, { id, type })

export interface SentExam {
  id: number
  type?: string
  username?: string
  admission_number: string
  /** In whole minutes, at least 1. */
  exam_time: number
  exams: SentAnswer[]
}
export const handInExam = (work: SentExam) => post<{ exam_id: number }>(api.simulationExamAction, work)

/** What the service keeps of an exam that was left. */
export const examCopy = (chapter_id: number) =>
  cm<{ lists?: ProgressCopy | null }>(api.cacheSimulation, { chapter_id }, { ...briefly, byId: true })
export const writeExamCopy = (chapter_id: number, exams: SentAnswer[], progress: ExamProgress) =>
  post(api.cacheSimulation_action, { chapter_id, exams, ...progress }, briefly)
export const removeExamCopy = (chapter_id: number) => post(api.cacheSimulationDel, { chapter_id }, briefly)

/** What is said of questions that are looked at after an exam. */
interface Heading {
  top_name: string
  chapter_name: string
  course_id: number
  chapter_id: number
}
interface Questions<Info> {
  info: Info
  lists: QuestionItem[]
}

export const examAnalysis = (exam_id: number) => cm<Questions<Heading>>(api.simulationParse, { exam_id })
export const wrongInExam = (exam_id: number) => cm<Questions<Heading>>(api.simulationWrongExams, { exam_id })

export const practicePaper = (id: number) =>
  cm<Questions<{ name: string; top_name: string; course_id: number }>>(api.simulationPractiseExam, { id })
export const handInPractice = (id: number, exams: readonly SentAnswer[]) =>
  post<{ practise_id: number }>(api.simulationPractiseAction, { id, exams })

/** The service keeps each answer of a practice at once. */
export const keepPracticeAnswer = (chapter_id: number, { id: exam_id, answer }: SentAnswer) =>
  post(api.cachePractice, { answer, chapter_id, exam_id }, briefly)
