import type { Id } from '@/areas/question'
import { api, cm } from '@/request'
import type { ExamResultReply, MonthlyReply, PaperSet, PaperSummary, SubjectsReply } from './types'

const post = { type: 'post' }

/** The lists say themselves when there is nothing. */
const quietly = { showToast: false }
export const paperSets = () => cm<{ lists?: PaperSet[] }>(api.simulationIndex, {}, quietly)
export const subjectsOf = (id: Id) => cm<SubjectsReply>(api.moni_info, { id }, quietly)

export const monthlyExams = () => cm<MonthlyReply>(api.simulationMonth)

/** `id` names a monthly exam, or the chapter of a subject. */
export const summaryOf = (id: Id, isMonthly = false) =>
  cm<PaperSummary>(isMonthly ? api.simulationMonthInfo : api.simulationSubject, { id })

export const examResult = (exam_id: Id, showToast = true) =>
  cm<ExamResultReply>(api.simulationExamFruit, { exam_id }, { ...post, showToast })
