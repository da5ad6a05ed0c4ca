import { api, cm, failed, post, quietly, type RequestOptions } from '@/request'
import type { FeedbackThread, ReportPage, TypeChoice } from './types'

/** A filled form. `images` are addresses, separated by commas. */
interface Filled {
  content: string
  mobile: string
  images: string
}

const limit = 20

export async function complaintTypes() {
  const reply = await cm<{ list?: TypeChoice[] } | null>(api.complainType_list)
  return failed(reply) ? reply : (reply?.list ?? [])
}
export const complain = (type: number, filled: Filled) => post(api.complainSub_complain, { type, ...filled })
export const complaints = (page: number, options?: RequestOptions) =>
  cm<ReportPage>(api.complainGet_list, { page, limit }, options)

export const adviceTypes = () => post<TypeChoice[]>(api.feedbackAdvice_type, { type: 1 })
export const advise = (advice_type: number, { mobile: phone, ...filled }: Filled) =>
  post(api.feedbackSub_feedback, { advice_type, phone, ...filled })
export const feedbacks = (page: number, options?: RequestOptions) =>
  cm<ReportPage>(api.feedbackGet_list, { page, limit }, options)

/** Whether there are answers that the person hasn't seen. */
export const newReplies = () =>
  post<{ list?: { feedback?: number | boolean } } | null>(api.readRead, { type: '1' }, quietly)

export const thread = (feedback_id: string) =>
  post<{ list: FeedbackThread }>(api.feedbackDetail, { feedback_id })
export const supplement = (feedback_id: string, content: string, images: string) =>
  post(api.feedbackSub_supplement, { feedback_id, content, images })
