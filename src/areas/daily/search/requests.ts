import type { QuestionItem } from '@/areas/question'
import { api, cm, post } from '@/request'
import type { KnowledgePoint } from './types'

export const searchQuestions = (keyword: string, page: number) =>
  post<{ lists: QuestionItem[]; more: number }>(api.searchExams, { keyword, page, limit: 10 })

export const searchKnowledge = (keyword: string, page: number) =>
  cm<{ list: KnowledgePoint[]; more: number }>(api.knowledgeIndex, { keyword, page, limit: 20 })

export const knowledgePoint = (id: string) =>
  cm<{ info: KnowledgePoint }>(api.knowledgeInfo, { id }, { GoLogin202: true })
