import type { AskQuestionProps, TeacherQuestion } from '@/areas/question'
import { api, briefly, cm, failed, post, quietly, type Reply, type RequestOptions } from '@/request'
import type { QuestionReply, UnreadAnswers, UrgeEntry } from './types'

export const limit = 20

interface Wanted {
  page: number
  /** 1: answered questions, 0: unanswered ones. */
  status: 0 | 1
}

export const asked = (wanted: Wanted, options?: RequestOptions) =>
  cm<{ list?: TeacherQuestion[] }>(api.QaMy_list, { ...wanted, limit }, options)
/** The newest ones: a teacher may have answered what was asked a moment ago. */
export async function allAsked(): Promise<Reply<{ list: TeacherQuestion[] }>> {
  const [open, answered] = await Promise.all(
    ([0, 1] as const).map(status => asked({ page: 1, status }, briefly)),
  )
  if (failed(open)) return open
  return failed(answered) ? answered : { list: [...(open.list ?? []), ...(answered.list ?? [])] }
}
export const urged = (wanted: Wanted) => cm<{ list?: UrgeEntry[] }>(api.QaMy_urge_list, { ...wanted, limit })

export const unreadAnswers = () => post<{ list?: UnreadAnswers } | null>(api.QaRead, {}, quietly)

export const ask = (question: Partial<AskQuestionProps> & { content: string; images: string }) =>
  post(api.QaSub_question, question)

export const question = (question_id: string) => post<QuestionReply>(api.QaGet_detail, { question_id })

const act = (question_id: string, type: number, options?: RequestOptions) =>
  post(api.QaBase_action, { question_id, type }, options)
export const thank = (question_id: string) => act(question_id, 1)
export const urge = (question_id: string) => act(question_id, 2)

let marked: Promise<unknown> = Promise.resolve()
/** Tells the service that the person has seen the answer. */
export const markRead = (question_id: string) => void (marked = act(question_id, 3, quietly))
/** Wait for it before loading a list: the answer that was just read would still be marked as new. */
export const lastMark = () => marked
