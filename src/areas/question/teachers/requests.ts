import { api, cm } from '@/request'
import type { AskQuestionProps, TeacherQuestion } from './types'

export const askedTeachers = (about: AskQuestionProps, page: number, limit: number) =>
  cm<{ list?: TeacherQuestion[] }>(api.Qaget_list, { ...about, page, limit })
